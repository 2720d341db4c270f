-- What a person says and offers. It is given the person's row and actor. Where several tasks wait, the person's node of the level
-- and the list of those tasks follow.

local Texts = require("System.Texts")
local Widgets = require("System.Widgets")
local Speech = require("Tasks.Speech")
local TalkView = require("Tasks.TalkView")

local Function = zr.NpcDefine.EFunction
local CHOICE = "Choice"

local window, speech, define
local Person = {}

local function close() Widgets.CloseSystem(window) end

local function offered_system()
  local id = define.Function == Function.DIALOG and tonumber(define:GetParam(0))
  return id and zr.SysConfigManager.Instance:GetSysConfigById(id)
end

-- The caption of the button for what the person does; nil for those who only talk.
local function offer()
  local system = offered_system()
  if system then return system.Title end
  if define.Function == Function.TRANSFER then
    return Texts.Get("DIALOG_TRAVEL", InstanceHelper.GetInstanceName(tonumber(define:GetParam(0)) or 0))
  end
  if define.Function == Function.EXCHANGE or define.Function == Function.EVENT then
    return define.ConstBtnText ~= "" and define.ConstBtnText or Texts.Get("DIALOG_DONE")
  end
end

-- Whoever is led to a person for a task hears of that task alone.
local function add_choice(task)
  local button = window:GetTemplateInstance(CHOICE, window:FindChild("Choices").Transform, true)
  Widgets.Text(button, "Text", task.Define.Name)
  local clicked = button:GetComponent("Button").Clicked
  clicked:RemoveAll()
  clicked:Add(function()
    close()
    zr.TaskHelper.TaskGuide(task)
  end)
end

function Person.ctor(owner) window = owner end

function Person.InitUI()
  speech = Speech.New(window)
  window:AddTemplate(CHOICE, window:FindChild(CHOICE), 0)
  Widgets.Closes(window)
  Widgets.OnClick(window, "Anywhere", close)
  Widgets.OnClick(window, "ByeButton", close)
  Widgets.OnClick(window, "FunctionButton", function()
    close()
    local system = offered_system()
    if system then return zr.RouterManager.Instance:GenericGoToSysWindow(system.Id) end
    zr.NpcHelper.RunNpcFunction(define)
  end)
end

function Person.ResetUI()
  local values = window.ShowParam
  define = values[0]
  TalkView.Begin(window, values[1], function()
    speech:Introduce { name = zr.RoleHelp.GetActorName(define.ActorId), title = define.ConstTitle, actor_id = define.ActorId }
    speech:Say(define.ConstText)
    values[1]:PlayRandomVoice()
  end)

  local caption = offer()
  window:FindChild("FunctionButton"):SetActive(caption ~= nil)
  Widgets.Text(window, "FunctionButton", caption or "")

  window:FreeTemplateInstance(CHOICE)
  for _, task in pairs(values.Length > 3 and values[3] or {}) do add_choice(task) end
end

function Person.HideUI()
  if not speech then return end
  speech:End()
  TalkView.End(window)
end

Person.Destroy = Person.HideUI

return Person
