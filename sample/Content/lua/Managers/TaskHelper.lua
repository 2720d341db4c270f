-- What compiled code leaves to the scripts about tasks: their window, a step's text, and setting off for a goal.

local Events = require("System.Events")
local InstanceHelper = require("Managers.InstanceHelper")

local TaskHelper = {}

-- The task of a step that began before the player had his figure. He sets off as soon as he has it.
local begun_on_arrival

-- The task to which the player has asked to be led while the button of a new system was on its way: the game leads nobody then.
local asked_for
local OTHER_WISHES = { "CE_PLAYERCONTROLED", "CE_CLICKCOLLISION", "CE_CLICKNPC", "CE_CLICKMONSTER", "CE_TRIGGER_SKILL_CLICK_BUTTON" }

local function note_step(task_id)
  if not zr.Game.Instance:GetLocalPlayer() then begun_on_arrival = task_id end
end

local function set_off()
  local task = begun_on_arrival and zr.TaskManager.Instance:GetTask(begun_on_arrival)
  begun_on_arrival = nil
  if task and task.Define.AutoRunType ~= zr.TaskDefine.EAutoRunType.None then zr.TaskHelper.TaskGuide(task) end
end

function TaskHelper.Start()
  local listener = Events.Listener()
  listener:On("OPEN_TASK_WINDOW", function(task_type) zr.ui.wui.UIManager.Instance:ShowSysWindow("UITaskWindow", task_type) end)
  listener:On("TASK_NEW_ACCEPTED", note_step)
  listener:On("TASK_CAN_SUBMIT", function(tasks) note_step(tasks[0].Define.Id) end)
  listener:On("CE_LOCALPLAYER_CREATED", set_off)
  listener:OnAny(OTHER_WISHES, function() asked_for = nil end)
  listener:On("TASK_GUIDE", function(task_id) zr.TaskHelper.TaskGuide(task_id) end)
end

function TaskHelper.Reset() begun_on_arrival, asked_for = nil, nil end

function TaskHelper.Update()
  if asked_for and not zr.SysConfigManager.Instance:IsWaiting() then TaskHelper.Lead(asked_for) end
end

-- Leads the player to a task because he has asked for it.
function TaskHelper.Lead(task_id)
  asked_for = zr.SysConfigManager.Instance:IsWaiting() and task_id or nil
  if asked_for then return end

  InstanceHelper.Reset()
  zr.TaskHelper.TaskGuide(task_id)
end

-- Functions that compiled code calls --------------------------------------------------------------------------------

function TaskHelper_GetStepFixedDescription(step)
  return zr.TextHelper.GetConstText(step.Description)
end

return TaskHelper
