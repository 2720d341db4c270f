-- The ladder in the Shardlands: a click on it leads to its foot, or to its top from above, and on to it.

local Events = require("System.Events")
local LevelEvents = require("Instance.LevelEvents")

-- The part of its template that takes the clicks.
local HANDLE = "LadderHandle"

-- The volumes at its ends, each with the start node of the climb that begins there.
local FOOT, TOP = { volume = 1, climb = 2 }, { volume = 2, climb = 3 }

local function place_of(side)
  return zr.Dungeon.ColliderObjectManager.Instance:GetColliderObject(side.volume).BindSceneObject.Transform.Position
end

local Ladder = {}

-- Whoever stands in the volume already does not walk into it, so the climb also begins on arrival.
local function lead_to(object)
  if object.Name ~= HANDLE or not zr.GameInput.Instance:GetEnableInput() then return end

  local scene = zr.SceneHelp.Instance
  local side = InstanceHelper.CanWalkTo(place_of(TOP)) and TOP or FOOT
  local function climb() LevelEvents.Activate(side.climb) end
  zr.TargetPathManager.Instance:GoToConstPosition(scene.CurSceneID, scene.CurLine, place_of(side), nil, climb)
end

function Ladder.Start() Events.Listener():On("CE_CLICKINTEROBJECTLAYER", lead_to) end

return Ladder
