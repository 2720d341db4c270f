-- Has the heroes of cut-scenes dressed as the player, keeps the player and all name plates out of the film, and remembers which
-- cut-scenes were seen in which instance.

local Events = require("System.Events")

local CutScenes = {}

local OVER_THE_WORLD = { "UIHudActorWindow", "UIFightEffectWindow" }

local seen = {}

function TimelineLuaManager_IsInstanceStartTimelinePlayed(instance_and_timeline)
  return seen[instance_and_timeline] == true
end

-- The manager leaves keys and stick on where the film has a button, and draws what hangs over the world.
-- Every film of this world holds the player; one that does not (no_stop_local_player) would need its keys left on here, too.
local function hold_world(is_held)
  zr.GameInput.Instance.AcceptInput = not is_held
  for _, name in ipairs(OVER_THE_WORLD) do
    local window = zr.ui.wui.UIManager.Instance:GetWindow(name)
    if window then window:GetCanvas().Enabled = not is_held end
  end
end

function CutScenes.Start()
  zr.TimelineManager.Instance.changeSkin = true
  local listener = Events.Listener()
  listener:On("CE_TIMELINE_START", function() hold_world(true) end)
  listener:On("CE_TIMELINE_FINISH", function(id)
    hold_world(false)
    seen[zr.SceneHelp.Instance.CurSceneID .. "_" .. id] = true
  end)
end

function CutScenes.Reset()
  seen = {}
end

return CutScenes
