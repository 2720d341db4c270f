-- A condition of level graphs: a main task is done, or has counted so many deeds in its last step. "110 3" means three deeds of task 110.

local TaskHasCounted = class()

function TaskHasCounted:Init(args)
  local task, deeds = args:match("^(%d+) (%d+)$")
  if not task then error(("a task and a number of deeds are needed, not '%s'"):format(args), 0) end
  self.task, self.deeds = tonumber(task), tonumber(deeds)
end

function TaskHasCounted:Check()
  local helper = zr.TaskHelper
  if helper.MainTaskIsPassed(self.task) or helper.IsTaskCanSubmit(self.task) then return 1 end
  local task = helper.IsTaskAccepted(self.task) and zr.TaskManager.Instance:GetTask(self.task)
  return task and not task.NextStep and task.CurrentStepProgress.CurrentValue >= self.deeds and 1 or 0
end

return TaskHasCounted
