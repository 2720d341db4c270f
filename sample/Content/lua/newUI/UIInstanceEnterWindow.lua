-- The door of an instance. It is given the instance's record; from a task also whether to go in unasked, and the task.

local Texts = require("System.Texts")
local Widgets = require("System.Widgets")
local TaskTexts = require("Tasks.TaskTexts")

local window, instance
local Door = {}

local function enter()
  Widgets.CloseSystem(window)
  zr.SceneHelp.JumpToScene(instance.mId, 0, 0, true)
end

local function rewards()
  local all = {}
  for _, id in pairs(instance:GetShowRewardIds()) do
    for _, reward in pairs(zr.DBReward.Instance:GetRewardItemList(id)) do all[#all + 1] = reward end
  end
  return #all > 0 and Texts.Get("TASK_REWARDS", TaskTexts.Goods(all)) or ""
end

function Door.ctor(owner) window = owner end

function Door.InitUI()
  Widgets.Closes(window)
  Widgets.OnClick(window, "EnterButton", enter)
end

function Door.ResetUI()
  local values = window.ShowParam
  local from_task = values.Length > 2
  instance = values[0]
  Widgets.Text(window, "Title", instance.mName)
  Widgets.Text(window, "Description", instance.mDesc)
  Widgets.Text(window, "Terms", Texts.Get("INSTANCE_TERMS", instance.mNeedLv, instance.mMaxMemberCount, instance.mMaxTime // 60))
  Widgets.Text(window, "Rewards", rewards())
  window:FindChild("Task"):SetActive(from_task)
  if not from_task then return end

  Widgets.Text(window, "Task", TaskTexts.Next(values[2]))
  if values[1] then enter() end
end

return Door
