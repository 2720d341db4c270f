-- Has the heroes of cut-scenes dressed as the player, keeps name plates out of the film, and remembers which cut-scenes were
-- seen in which instance.

local Events = require("System.Events")

local CutScenes = {}

local OVER_THE_WORLD = { "UIHudActorWindow", "UIFightEffectWindow" }

local seen = {}

function TimelineLuaManager_IsInstanceStartTimelinePlayed(instance_and_timeline)
  return seen[instance_and_timeline] == true
end

-- In a cut-scene with buttons, the manager also draws the windows that hang over the world.
local function show_plates(is_shown)
  for _, name in ipairs(OVER_THE_WORLD) do
    local window = zr.ui.wui.UIManager.Instance:GetWindow(name)
    if window then window:GetCanvas().Enabled = is_shown end
  end
end

function CutScenes.Start()
  zr.TimelineManager.Instance.changeSkin = true
  local listener = Events.Listener()
  listener:On("CE_TIMELINE_START", function() show_plates(false) end)
  listener:On("CE_TIMELINE_FINISH", function(id)
    show_plates(true)
    seen[zr.SceneHelp.Instance.CurSceneID .. "_" .. id] = true
  end)
end

function CutScenes.Reset()
  seen = {}
end

return CutScenes
