-- Inside the Great Kiln: opens the doors from phase to phase, and starts the events of its graph that no volume starts.
-- The graph does not open the doors itself: it would remove them for good, and the next visit would have none.

local Events = require("System.Events")
local Level = require("Instance.Level")
local LevelEvents = require("Instance.LevelEvents")
local Texts = require("System.Texts")
local Visit = require("Instance.Visit")

local KILN = 2001
local PHASE_BEGINS, KING_HAS_RISEN, KING_IS_BEATEN = 2, 5, 6 -- start nodes
local DOOR_SOUND = "Assets/Res/Sound/sfx/roll.ogg"

local listener = Events.Listener()
local phase, is_ablaze

-- Who comes back after a lost link is told a later phase at once.
local function follow_phase()
  local reached = zr.InstanceManager.Instance.InstancePhase
  if reached == phase then return end

  for room = 1, reached - 1 do
    zr.Dungeon.DoorObjectManager.Instance:RemoveDoorObject(room)
    zr.Dungeon.ColliderObjectManager.Instance:RemoveColliderObject(room)
  end
  if phase then
    zr.AudioManager.Instance:PlayBattleSFX(DOOR_SOUND, zr.SoundType.LocalPlayer)
    Texts.Notify("LEVEL_DOOR_OPENS")
  end
  phase = reached
  LevelEvents.Activate(PHASE_BEGINS)
end

local function watch_result()
  if is_ablaze or not Visit.IsWon() then return end
  is_ablaze = true
  LevelEvents.Activate(KING_IS_BEATEN)
end

Level.Add {
  Build = function()
    if zr.SceneHelp.Instance.CurSceneID ~= KILN then return end
    phase, is_ablaze = nil, false
    listener:On("CE_INSTANCE_PHASE_CHANGED", follow_phase)
    listener:On("CE_PLAY_TIME_LINE_AUCTION_DONE", function() LevelEvents.Activate(KING_HAS_RISEN) end)
    listener:EachFrame(watch_result)
  end,
  Remove = function() listener:Off() end,
}

return {}
