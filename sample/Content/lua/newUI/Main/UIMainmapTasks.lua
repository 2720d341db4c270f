-- The task bar of the main display. Each card says what is to be done next, and a tap on it goes there.

local Widgets = require("System.Widgets")
local Events = require("System.Events")
local TaskTexts = require("Tasks.TaskTexts")

local CARD = "TaskCard"
local MOST_CARDS = 3
local ICONS = { talk = "Tasks@Talk", interact = "Main@Hand" } -- by goal
local CHANGES = { "TASK_CHANGED", "TASK_PROGRESS_CHANGED", "TASK_NAVIGATION_ACTIVE", "CE_AUTO_FIGHT_STATE_CHANGED" }

local window, bar, done
local cards = {}
local listener = Events.Listener()
local TaskBar = {}

local function is_fight(task) return task.IsInProgress and task.CurrentStep ~= nil and task.CurrentStep.IsFight end

local function icon_of(task)
  if task.IsDone then return "Tasks@Done" end
  if task.IsOffered then return "Tasks@Talk" end
  return is_fight(task) and "Tasks@Fight" or task.IsInProgress and ICONS[task.CurrentGoal] or "Tasks@Go"
end

-- The key of the small line, which tells a newcomer what the hands have to do.
local function hint_of(task)
  if task.State == zr.GameConst.QUEST_STATE_UNACCEPT then return "TASK_HINT_GROW" end

  local led = zr.TaskManager.Instance.NavigatingTask
  if led and led.Define.Id == task.Define.Id and zr.TargetPathManager.Instance.IsNavigating then return "TASK_HINT_WALKING" end
  if is_fight(task) and zr.InstanceManager.Instance.IsAutoFighting then return "TASK_HINT_STRIKE" end
  return "TASK_HINT_TAP"
end

local function make_card()
  local card = { object = window:GetTemplateInstance(CARD, bar.Transform, true) }
  card.object:GetComponent("Button").Clicked:Add(function()
    zr.TaskManager.Instance.SelectedTaskId = card.task_id
    zr.TaskHelper.TaskGuide(card.task_id)
  end)
  Widgets.OnClick(card.object, "Boots", function() zr.TaskHelper.TransferToTaskTarget(card.task_id) end)
  return card
end

local function fill(card, task, is_first)
  local object, hint, icon = card.object, hint_of(task), icon_of(task)
  card.task_id = task.Define.Id
  Widgets.Text(object, "TaskName", task.Define.Name)
  Widgets.Text(object, "Next", TaskTexts.Next(task))
  Widgets.Const(object, "Hint", hint)
  Widgets.Get(object, "Kind", "Image").Sprite = bar:GetComponent("zr.ui.wui.CanvasInfo"):LoadSprite(icon)
  window:FindChild(object, "Call"):SetActive(is_first and hint == "TASK_HINT_TAP")
  window:FindChild(object, "Boots"):SetActive(zr.TaskHelper.CanTransfer(task.Define.Id))
end

local function refresh()
  local tasks = zr.TaskManager.Instance.VisibleOnBarTasks
  for place = 1, MOST_CARDS do
    local task = place <= tasks.Count and tasks[place - 1]
    if task then
      cards[place] = cards[place] or make_card()
      fill(cards[place], task, place == 1)
    end
    if cards[place] then cards[place].object:SetActive(task ~= false) end
  end
end

local function celebrate(task_id)
  local define = zr.TaskDefine.MakeDefine(task_id)
  Widgets.Text(done, "DoneTitle", TaskTexts.Fill("TASK_DONE_BANNER", define.Name))
  Widgets.Text(done, "DoneRewards", TaskTexts.Rewards(define))
  done:SetActive(true)
  local fade = done:GetComponent("zr.ui.wui.TweenAlpha")
  fade:ResetToBeginning()
  fade:PlayForward()
end

function TaskBar.ctor(part) window = part.Window end

function TaskBar.InitBehaviour()
  bar, done, cards = window:FindChild("TaskBar"), window:FindChild("TaskDone"), {}
  window:AddTemplate(CARD, window:FindChild(CARD), 0)
end

function TaskBar.EnableBehaviour(on)
  listener:Off()
  if not on then return end

  for _, change in ipairs(CHANGES) do listener:On(change, refresh) end
  listener:On("TASK_FINISHED", celebrate)
  refresh()
end

function TaskBar.DestroyBehaviour() listener:Off() end

return TaskBar
