-- The main display. Most pieces have a part of their own; this module does the rest, such as moving them aside and back.

local Events = require("System.Events")
local Widgets = require("System.Widgets")
local Answer = require("Tasks.Answer")

local UIManager = zr.ui.wui.UIManager

-- Compiled parts, and modules with ctor(part), InitBehaviour, EnableBehaviour(is_enabled) and DestroyBehaviour.
local PARTS = {
  "UIMainMapAnimationBehaviour",
  "UIMainMapSysOpenBehaviour",
  "UIMainMapSysPreviewBehaviour",
  "UIPlayerHpBarBehaviour",
  "UIBossHpBarBehaviour",
  "UIMainmapStick",
  "UIMainmapVitals",
  "UIMainmapDuels",
  "UIMainmapSmallMap",
  "UIMainmapNotices",
  "UIMainmapCutScene",
  "UIMainmapTasks",
  "UIMainmapPhase",
  "UIMainmapFade",
  "UIMainmapUse",
}

-- Name plates, and the numbers of a fight.
local OVER_WORLD = { "UIHudActorWindow", "UIFightEffectWindow" }

-- States of the table mainmap_animation.
local SHOWN, AWAY = 0, 1

-- Areas of system buttons.
local FOLDABLE = { "LBRect", "TRRect" }

-- Heights of another player's bar.
local AT_TOP, BELOW_BOSS = -16, -104

local window, listener, animations
local display_return = Events.Listener()
local is_away, has_made_room_for_boss
local Main = {}

local function move(anchor, is_shown)
  if is_away[anchor] == not is_shown then return false end
  is_away[anchor] = not is_shown
  animations:PlayAnimation(anchor, is_shown and SHOWN or AWAY)
  return true
end

local function switch_display(is_shown)
  display_return:Off()
  if not is_shown then return move("Display", false) end
  Answer.Await(display_return, function() move("Display", true) end)
end

-- The event of "LBRect" tells whether the area is unfolded, that of "TRRect" whether it is folded.
local function unfold(area, is_unfolded)
  if not move(area, is_unfolded) then return end
  animations:SendAnimationEvent(area, is_unfolded)
  if area == "LBRect" then
    Events.Fire("CE_MAINMAP_CLICK_BL_PACKUP_BTN", is_unfolded)
  else
    Events.Fire("CE_MAINMAP_SWTICH_TR_SYSBTN", not is_unfolded)
  end
end

-- Whenever the display is shown or the list of systems arrives, the buttons of folded areas come back, too.
local function fold_again()
  for _, area in ipairs(FOLDABLE) do
    if is_away[area] then
      animations:SendAnimationEvent(area, true)
      animations:SendAnimationEvent(area, false)
    end
  end
end

-- A boss's bar needs the place of the upper buttons.
local function follow_state(state)
  local is_battle = state == "Battle"
  if is_battle and not is_away.TRRect then
    has_made_room_for_boss = true
    unfold("TRRect", false)
  elseif not is_battle and has_made_room_for_boss then
    has_made_room_for_boss = false
    unfold("TRRect", true)
  end
  local foe = window:FindChild("PlayerHpBar").Transform.Rect
  foe.AnchoredPosition = Hearth.Vector2(foe.AnchoredPosition.X, is_battle and BELOW_BOSS or AT_TOP)
end

local function set_off_for_main_task()
  if not zr.TaskHelper.IsAutoMainTask then return end
  for _, task in pairs(zr.TaskManager.Instance.VisibleMainTasks) do zr.TaskHelper.TaskGuide(task) end
end

function Main.ctor(owner)
  window = owner
  listener = Events.Listener()
  is_away = { Display = false, LBRect = false, TRRect = false }
  has_made_room_for_boss = false
end

function Main.InitUI()
  for _, name in ipairs(PARTS) do window:AddBehaviour(name) end
  animations = window:GetBehaviour("UIMainMapAnimationBehaviour")

  for _, area in ipairs(FOLDABLE) do
    Widgets.OnClick(window:FindChild(area), "FoldButton", function() unfold(area, is_away[area]) end)
  end
  Widgets.OnClick(window, "ChatButton", function() zr.RouterManager.Instance:GoToChatWindow({}) end)
  Widgets.OnClick(window, "ExitButton", function() InstanceHelper.ExitInstance() end)

  listener:On("CE_MAINMAP_SWITCH_ANIMATION", switch_display)
  listener:On("CE_SYS_WAIT_OPEN_SWITCH_ANIMATION", function(area) unfold(area, true) end)
  listener:On("CE_GUIDE_UNFOLD_SYS_BTN", function(area) unfold(area, true) end)
  listener:On("CE_SYS_CONFIG_INIT", fold_again)
  listener:On("CE_MAINMAP_STATE_CHANGED", follow_state)
  listener:On("CE_SYS_OPEN_ANIM_START", function()
    zr.AudioManager.Instance:BindAudio(window.mUIObject, "Assets/Res/Sound/ui/reward.ogg", false)
  end)
  listener:On("CE_GUIDEEND", function(guide)
    if zr.GuideHelper.GetIsGuideMainTaskWhenFinishAndReturnMainWnd(guide) then set_off_for_main_task() end
  end)

  -- The windows that were open are gone with the old map. So are those over the world, if they were still loading.
  listener:On("CE_FINISH_SWITCHSCENE", function()
    move("Display", true)
    for _, name in ipairs(OVER_WORLD) do
      if not UIManager.Instance:GetExistingWindow(name) then UIManager.Instance:ShowWindow(name) end
    end
  end)
end

-- Name plates and numbers are lost if their windows are not there yet, so these two come before the first actors.
function Main.ResetUI()
  for _, name in ipairs(OVER_WORLD) do UIManager.Instance:ShowWindow(name) end
  Events.Fire("CE_MAINMAP_CLICK_BL_PACKUP_BTN", not is_away.LBRect)
  Events.Fire("CE_MAINMAP_SWTICH_TR_SYSBTN", is_away.TRRect)
  fold_again()
end

function Main.Destroy()
  listener:Off()
  display_return:Off()
end

return Main
