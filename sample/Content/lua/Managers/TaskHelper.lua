-- Tasks whose goals only scripts know.

local TaskHelper = {}

-- Asked for by compiled code ----------------------------------------------------------------------------------------

function TaskHelper_GetStepFixedDescription(step)
  return zr.TextHelper.GetConstText(step.Description)
end

return TaskHelper
