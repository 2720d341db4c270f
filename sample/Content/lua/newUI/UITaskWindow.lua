-- The tasks that the player holds, and the story so far. It may be given the type of task to open at.

local Texts = require("System.Texts")
local Widgets = require("System.Widgets")
local TaskHelper = require("Managers.TaskHelper")
local TaskTexts = require("Tasks.TaskTexts")

local ROW = "TaskRow"
local FADED = "<color=#2C2A3580>%s</color>"

local window, chosen
local rows = {} -- by task id
local Book = {}

local function steps_of(task)
  if not task.IsInProgress then return "•  " .. TaskTexts.Next(task) end

  local lines = {}
  for index in pairs(task.Define.Steps) do
    local line = "•  " .. TaskTexts.Step(task, index)
    lines[#lines + 1] = index == task.CurrentStepIndex and line or FADED:format(line)
  end
  return table.concat(lines, "\n")
end

-- task is nil for one that is over.
local function choose(define, task)
  chosen = task
  for id, row in pairs(rows) do window:FindChild(row, "On"):SetActive(id == define.Id) end
  Widgets.Text(window, "TaskName", define.Name)
  Widgets.Text(window, "Description", define.Description)
  Widgets.Text(window, "Steps", task and steps_of(task) or FADED:format(Texts.Get("TASK_TIPS_FINISHED")))
  Widgets.Text(window, "Rewards", Texts.Get("TASK_REWARDS", TaskTexts.Rewards(define)))
  window:FindChild("GoButton"):SetActive(task ~= nil)
end

local function add_row(entry)
  local row = window:GetTemplateInstance(ROW, window:FindChild("Content").Transform, true)
  rows[entry.define.Id] = row
  Widgets.Text(row, "Name", entry.define.Name)
  window:FindChild(row, "Passed"):SetActive(entry.task == nil)
  local clicked = row:GetComponent("Button").Clicked
  clicked:RemoveAll()
  clicked:Add(function() choose(entry.define, entry.task) end)
end

-- What is to be done, then the main tasks that are over, the latest first.
local function entries()
  local tasks, all = zr.TaskManager.Instance, {}
  for _, list in ipairs { tasks.VisibleOnBarTasks, tasks.UnAcceptedBranchTasks } do
    for _, task in pairs(list) do all[#all + 1] = { define = task.Define, task = task } end
  end

  local first_passed = #all + 1
  for _, main in pairs(tasks:GetTasksByType(zr.GameConst.QUEST_MAIN)) do
    for _, id in pairs(zr.TaskHelper.GetPreMainTasksId(main.Define.Id + (main.IsOver and 1 or 0))) do
      table.insert(all, first_passed, { define = zr.TaskDefine.MakeDefine(id) })
    end
    break
  end
  return all
end

function Book.ctor(owner) window = owner end

function Book.InitUI()
  window:AddTemplate(ROW, window:FindChild(ROW), 0)
  Widgets.Closes(window)
  Widgets.OnClick(window, "GoButton", function()
    Widgets.CloseSystem(window)
    TaskHelper.Lead(chosen.Define.Id)
  end)
end

function Book.ResetUI()
  local values = window.ShowParam
  local wanted_type = values and values.Length > 0 and values[0]
  local all, first = entries(), nil
  window:FreeTemplateInstance(ROW)
  rows = {}
  for _, entry in ipairs(all) do
    add_row(entry)
    if not first and entry.define.Type == wanted_type then first = entry end
  end

  first = first or all[1]
  window:FindChild("Page"):SetActive(first ~= nil)
  if first then choose(first.define, first.task) end
end

return Book
