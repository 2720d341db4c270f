-- What compiled code leaves to the scripts about tasks: their window, a step's text, and the way to a goal that was put off.

local Events = require("System.Events")
local Texts = require("System.Texts")

local TaskHelper = {}

function TaskHelper.Start()
  local listener = Events.Listener()
  listener:On("OPEN_TASK_WINDOW", function(task_type) zr.ui.wui.UIManager.Instance:ShowSysWindow("UITaskWindow", task_type) end)
  listener:On("TASK_GUIDE", function(task_id) zr.TaskHelper.TaskGuide(task_id) end)
end

-- Asked for by compiled code ----------------------------------------------------------------------------------------

function TaskHelper_GetStepFixedDescription(step)
  return Texts.Get(step.Description)
end

return TaskHelper
