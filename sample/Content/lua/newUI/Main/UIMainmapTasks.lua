-- The task bar of the main display. Each card says what is to be done next, and a tap on it goes there.

local Texts = require("System.Texts")
local Widgets = require("System.Widgets")
local Events = require("System.Events")
local ItemMgr = require("Managers.ItemMgr")
local TaskHelper = require("Managers.TaskHelper")
local TaskTexts = require("Tasks.TaskTexts")

local CARD = "TaskCard"
local MOST_CARDS = 3
local FOE_NEAR = 7     -- units
local LOOK_EVERY = 0.5 -- seconds
local DONE_SECONDS, FADE_SECONDS = 4, 0.25
local SHOP = 31        -- system
local ICONS = { talk = "Tasks@Talk", interact = "Main@Hand" } -- by goal
local CHANGES = { "TASK_CHANGED", "TASK_PROGRESS_CHANGED", "TASK_NAVIGATION_ACTIVE" }

local window, bar, ceremony, done, done_left, done_map
local cards, unlooked = {}, 0
local listener = Events.Listener()
local TaskBar = {}

local function is_fight(task) return task.IsInProgress and task.CurrentStep ~= nil and task.CurrentStep.IsFight end

local function icon_of(task)
  if task.IsDone then return "Tasks@Done" end
  if task.IsOffered then return "Tasks@Talk" end
  return is_fight(task) and "Tasks@Fight" or task.IsInProgress and ICONS[task.CurrentGoal] or "Tasks@Go"
end

local function has_foe_near(player, task)
  return AIHelper.GetMonsterListByActorIdAndRange(task.CurrentStep.MonsterId, player.Position, FOE_NEAR).Count > 0
end

-- The key of a card's small line, which tells a newcomer what to do now.
local function hint_of(task)
  if task.State == zr.GameConst.QUEST_STATE_UNACCEPT then return "TASK_HINT_GROW" end

  local player = zr.Game.Instance:GetLocalPlayer()
  if not player then return "TASK_HINT_TAP" end
  if player:IsInInteraction() then return "TASK_HINT_BUSY" end

  local led = zr.TaskManager.Instance.NavigatingTask
  if led and led.Define.Id == task.Define.Id and player:IsWalking() then return "TASK_HINT_WALKING" end
  if not (is_fight(task) and has_foe_near(player, task)) then return "TASK_HINT_TAP" end
  return zr.InstanceManager.Instance.IsAutoFighting and "TASK_HINT_ALONE" or "TASK_HINT_STRIKE"
end

-- Without a Travel Token, boots are of use only once Wenna sells some.
local function offers_boots(task)
  if not zr.TaskHelper.CanTransfer(task.Define.Id) then return false end
  return zr.VipHelper.GetIsFlyFree() or zr.SysConfigManager.Instance:CheckSysHasOpened(SHOP, false)
    or ItemMgr.Count(zr.GameConstHelper.GetUint("GAME_ITEM_TRAVEL_BOOTS")) > 0
end

-- The advice beside a card comes when the player has done nothing for the card's task for some seconds.
local function advise(card, seconds)
  if not card.advice then return end
  -- A guide points at things itself.
  card.idle = zr.GuideManager.Instance.IsPlayingGuideStep and 0 or card.idle + seconds
  window:FindChild(card.object, "Advice"):SetActive(card.idle >= tonumber(card.advice.DelayTime))
end

local function find_advice(card)
  local guides = zr.DBManager.Instance:GetDB("DBTaskGuide")
  card.advice, card.idle = card.hint == "TASK_HINT_TAP" and guides:GetTaskBarGuideInfo(card.task_id, card.task.State), 0
  local advice = window:FindChild(card.object, "Advice")
  advice:SetActive(false)
  if card.advice then Widgets.Text(advice, "Text", Texts.Translate(card.advice.Param)) end
end

local function make_card(place)
  local card = { object = window:GetTemplateInstance(window.mWndName .. CARD, bar.Transform, true) }
  card.object.Name = CARD .. place -- for the guides
  card.object:GetComponent("Button").Clicked:Add(function()
    zr.TaskManager.Instance.SelectedTaskId = card.task_id
    zr.GuideManager.Instance:TriggerClickTaskGuide(card.task_id)
    TaskHelper.Lead(card.task_id)
  end)
  Widgets.OnClick(card.object, "Boots", function() zr.TaskHelper.TransferToTaskTarget(card.task_id) end)
  return card
end

local function fill(card, task, is_first)
  local object, hint, icon = card.object, hint_of(task), icon_of(task)
  local is_new = card.task_id ~= task.Define.Id or card.state ~= task.State or card.hint ~= hint
  card.task, card.task_id, card.state, card.hint = task, task.Define.Id, task.State, hint
  if is_new then find_advice(card) end
  Widgets.Text(object, "TaskName", task.Define.Name)
  Widgets.Text(object, "Next", TaskTexts.Next(task))
  Widgets.Const(object, "Hint", hint)
  Widgets.Get(object, "Kind", "Image").Sprite = bar:GetComponent("zr.ui.wui.CanvasInfo"):LoadSprite(icon)
  window:FindChild(object, "Call"):SetActive(is_first and hint == "TASK_HINT_TAP")
  if is_first then window:FindChild("StrikeRegion"):SetActive(hint == "TASK_HINT_STRIKE") end
  card.has_boots = offers_boots(task)
  window:FindChild(object, "Boots"):SetActive(card.has_boots)
end

local function refresh()
  local tasks = zr.TaskManager.Instance.VisibleOnBarTasks
  for place = 1, MOST_CARDS do
    local task = place <= tasks.Count and tasks[place - 1]
    if task then
      cards[place] = cards[place] or make_card(place)
      fill(cards[place], task, place == 1)
    end
    if cards[place] then cards[place].object:SetActive(task ~= false) end
  end
end

local function is_outdated(card) return card.hint ~= hint_of(card.task) or card.has_boots ~= offers_boots(card.task) end

-- No event tells that a beast has come near, or that a walk was stopped.
local function look_around(seconds)
  unlooked = unlooked + seconds
  if unlooked < LOOK_EVERY then return end
  for _, card in ipairs(cards) do
    if card.object.ActiveSelf then advise(card, unlooked) end
  end
  unlooked = 0
  for _, card in ipairs(cards) do
    if card.object.ActiveSelf and is_outdated(card) then return refresh() end
  end
end

local function celebrate(task_id)
  local define = zr.TaskDefine.MakeDefine(task_id)
  Widgets.Text(done, "DoneTitle", Texts.Get("TASK_DONE_BANNER", define.Name))
  Widgets.Text(done, "DoneRewards", TaskTexts.Rewards(define))
  done_left, done_map = DONE_SECONDS, zr.SceneHelp.Instance.CurSceneID
end

-- New systems and skills, guides, cut-scenes and windows come before the banner. Guides pause until the last new skill has been shown,
-- and begin when the display has faded in again.
local function is_upstaged()
  local guides = zr.GuideManager.Instance
  return ceremony.ActiveSelf or guides.IsPause or guides.IsPlayingForcibleStep or zr.TimelineManager.Instance:IsPlaying()
    or zr.ui.wui.UIManager.Instance:IsOpeningSysWinExceptMainmapWin() or Hearth.CanvasGroup.AlphaAbove(done.Transform) < 1
end

local function drop_done()
  done_left = nil
  done:SetActive(false)
end

local function fade_done(seconds)
  if not done_left then return end
  -- On another map it would be old news.
  if done_map ~= zr.SceneHelp.Instance.CurSceneID then return drop_done() end
  if is_upstaged() then
    done_left = DONE_SECONDS
    return done:SetActive(false)
  end

  done_left = done_left - seconds
  done:GetComponent("CanvasGroup").Alpha = math.min(1, done_left / FADE_SECONDS, (DONE_SECONDS - done_left) / FADE_SECONDS)
  done:SetActive(done_left > 0)
  if done_left <= 0 then done_left = nil end
end

function TaskBar.ctor(part) window = part.Window end

function TaskBar.InitBehaviour()
  bar, done, cards = window:FindChild("TaskBar"), window:FindChild("TaskDone"), {}
  ceremony = window:FindChild("SysPanel")
  window:AddTemplate(window.mWndName .. CARD, window:FindChild(CARD), 0)
end

function TaskBar.EnableBehaviour(on)
  listener:Off()
  if not on then return end

  drop_done()
  listener:OnAny(CHANGES, refresh)
  listener:On("TASK_FINISHED", celebrate)
  listener:EachFrame(look_around)
  listener:EachFrame(fade_done)
  refresh()
end

function TaskBar.DestroyBehaviour() listener:Off() end

return TaskBar
