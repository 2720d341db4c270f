-- A dialogue, line by line. A tap completes the line, the next one goes on; closing it leaves the task as it was.

local Events = require("System.Events")
local Tables = require("System.Tables")
local Widgets = require("System.Widgets")
local Speech = require("Tasks.Speech")
local TalkView = require("Tasks.TalkView")
local TaskTexts = require("Tasks.TaskTexts")

local Speaker = zr.DBDialogContent.EDialogObjectType

local window, speech, auto_timer
local listener = Events.Listener()
local Dialog = {}

local function dialogs() return zr.DialogManager.Instance end

local function stop_timers()
  speech:Hush()
  if auto_timer then auto_timer:Destroy() end
  auto_timer = nil
end

local function who_says(line, custom_name, other, actor_id)
  if line.mObjectType == Speaker.DOT_Player then
    return { is_self = true, name = zr.Game.Instance.LocalPlayerName, actor_id = zr.Game.Instance.LocalPlayerTypeID }
  end

  if line.mObjectType == Speaker.DOT_NPC then
    other = zr.NpcManager.Instance:GetNpcByNpcId(line.mObjectParam)
    actor_id = other and other.ActorId or 0
  elseif line.mObjectType == Speaker.DOT_Monster then
    other, actor_id = nil, line.mObjectParam
  end
  local name = line.mName ~= "" and line.mName or custom_name ~= "" and custom_name or actor_id ~= 0 and zr.RoleHelp.GetActorName(actor_id)
  return { name = name or "", title = other and other:IsNpc() and other.Define.ConstTitle, actor_id = actor_id }
end

-- values: seconds after which it goes on by itself, the line, a name, the other party, its actor id, the task, whether it is the last line.
local function show(values)
  local auto_seconds, line, task, is_last = values[0], values[1], values[5], values[6]
  local hands_in = is_last and task ~= nil and task.IsDone
  stop_timers()
  window:FindChild("More"):SetActive(false)
  window:FindChild("SkipButton"):SetActive(not is_last)
  window:FindChild("DoneButton"):SetActive(is_last)
  Widgets.Const(window, "DoneButton", hands_in and "DIALOG_HAND_IN" or "DIALOG_DONE")
  Widgets.Text(window, "Rewards", hands_in and TaskTexts.Rewards(task.Define) or "")

  -- Other worlds' tables may lack this column.
  TalkView.LookAt(values[3], rawget(Tables.Row("dialog_content", line.mId), "look_at") or 0)
  speech:Introduce(who_says(line, values[2], values[3], values[4]))
  speech:Say(line.mWords, function()
    window:FindChild("More"):SetActive(not is_last)
    if auto_seconds > 0 then
      auto_timer = Utils.Timer(auto_seconds * 1000, false, auto_seconds * 1000, function() dialogs():GotoNextDialog() end)
    end
  end)
end

local function on_tap()
  if speech:IsSpeaking() then speech:Complete() else dialogs():GotoNextDialog() end
end

function Dialog.ctor(owner) window = owner end

function Dialog.InitUI()
  speech = Speech.New(window)
  Widgets.OnClick(window, "Anywhere", on_tap)
  Widgets.OnClick(window, "DoneButton", function() dialogs():FinishDialog() end)
  Widgets.OnClick(window, "SkipButton", function() dialogs():FinishDialog() end)
  Widgets.OnClick(window, "CloseButton", function() dialogs():SkipDialog() end)
end

function Dialog.ResetUI()
  listener:Off()
  listener:On("CE_UPDATE_DIALOG_WINDOW_INFO", function(_, args) show(args.Value) end)
  TalkView.Begin(window, window.ShowParam[3], function() show(window.ShowParam) end)
end

function Dialog.HideUI()
  listener:Off()
  if not speech then return end
  stop_timers()
  speech:End()
  TalkView.End(window)
end

Dialog.Destroy = Dialog.HideUI

function Dialog.Escape() dialogs():FinishDialog() end

return Dialog
