-- Has the heroes of cut-scenes dressed as the player, keeps name plates out of the film, and remembers which cut-scenes were
-- seen in which instance.

local Events = require("System.Events")
local Plates = require("Managers.Plates")

local CutScenes = {}

local seen = {}

function TimelineLuaManager_IsInstanceStartTimelinePlayed(instance_and_timeline)
  return seen[instance_and_timeline] == true
end

function CutScenes.Start()
  zr.TimelineManager.Instance.changeSkin = true
  local listener = Events.Listener()
  -- In a cut-scene with buttons, the windows that hang over the world are drawn, too.
  listener:On("CE_TIMELINE_START", function() Plates.Hide("film", true) end)
  listener:On("CE_TIMELINE_FINISH", function(id)
    Plates.Hide("film", false)
    seen[zr.SceneHelp.Instance.CurSceneID .. "_" .. id] = true
  end)
end

function CutScenes.Reset()
  seen = {}
end

return CutScenes
