-- Tasks whose goals only scripts know, and what a task has put off until the player is out of a dungeon.

local Listeners = require("System.Listeners")

local TaskHelper = {}

function TaskHelper.Start()
  Listeners.New {
    OPEN_TASK_WINDOW = function(args) zr.ui.wui.UIManager.Instance:ShowSysWindow("UITaskWindow", args.arg) end,
    TASK_GUIDE = function(args) zr.TaskHelper.TaskGuide(args.arg) end,
  }:Switch(true)
end

-- Asked for by compiled code ----------------------------------------------------------------------------------------

function TaskHelper_GetStepFixedDescription(step)
  return zr.TextHelper.GetConstText(step.Description)
end

return TaskHelper
