-- Has the heroes of cut-scenes dressed as the player, and remembers which cut-scenes were seen in which instance.

local Events = require("System.Events")

local CutScenes = {}

local seen = {}

function TimelineLuaManager_IsInstanceStartTimelinePlayed(instance_and_timeline)
  return seen[instance_and_timeline] == true
end

function CutScenes.Start()
  zr.TimelineManager.Instance.changeSkin = true
  Events.Listener():On("CE_TIMELINE_FINISH", function(id) seen[zr.SceneHelp.Instance.CurSceneID .. "_" .. id] = true end)
end

function CutScenes.Reset()
  seen = {}
end

return CutScenes
