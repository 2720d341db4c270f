-- In the edition for computers a key opens a system's window, and closes it again. In every edition Escape closes what lies on top.

local Events = require("System.Events")

local Const, UIManager = zr.GameConst, zr.ui.wui.UIManager

local WindowKeys = {}

-- What is worn is shown with the character, so two keys lead there.
local KEYS = {
  CE_OPEN_OR_CLOSE_BAG_WINDOW = { system = Const.SYS_OPEN_BAG, window = "UIBagWindow" },
  CE_OPEN_OR_CLOSE_PLAYER_WINDOW = { system = Const.SYS_OPEN_ROLE, window = "UIPlayerPropertyWindow" },
  CE_OPEN_OR_CLOSE_QUIPMENT_WINDOW = { system = Const.SYS_OPEN_ROLE, window = "UIPlayerPropertyWindow" },
  CE_OPEN_OR_CLOSE_MAP_WINDOW = { system = Const.SYS_OPEN_MAP, window = "UIMapWindow" },
}

-- Keys are also pressed at the login, during a change of maps, in a cut-scene and while a guide holds the screen.
local function is_playing()
  return zr.Game.Instance:GetLocalPlayer() ~= nil
    and not UIManager.Instance.LoadingBKIsShow
    and not zr.TimelineManager.Instance:IsPlaying()
    and not zr.GuideManager.Instance.IsPlayingForcibleStep
end

local function is_before_play() return zr.Game.Instance:GetLocalPlayer() == nil and not UIManager.Instance.LoadingBKIsShow end

-- For a guide that points at the system's button, the key is the click on it.
local function click_for_guide(system)
  local guide, button = UIManager.Instance:GetWindow("UIGuideWindow"), zr.ui.wui.UIHelper.GetMainUISysBtnBySysId(system)
  return guide and button and guide:TakeKeyPress(button.Btn.SceneObject)
end

-- Below the window that asks a fallen player to get up, nothing can be used.
local function open_or_close(key)
  if click_for_guide(key.system) or not is_playing() or UIManager.Instance:GetWindow("UIReliveWindow") then return end
  if UIManager.Instance:GetWindow(key.window) then
    UIManager.Instance:CloseSysWindow(key.window)
  else
    zr.RouterManager.Instance:GenericGoToSysWindow(key.system)
  end
end

-- A guide that asks to close a window waits for its cross: if only the window closed, the guide would never end.
local function press_awaited_cross()
  local guide = UIManager.Instance:GetWindow("UIGuideWindow")
  local shown = guide and guide.CurrentGuideObject
  if shown and shown.TargetObject.Name == "CloseButton" then guide:TakeKeyPress(shown.TargetObject) end
end

function WindowKeys.Start()
  local listener = Events.Listener()
  listener:On("CE_ON_ESCAPE_CLICKED", function()
    if is_playing() or is_before_play() then
      UIManager.Instance:CloseTopWindow()
    elseif zr.GuideManager.Instance.IsPlayingForcibleStep then
      press_awaited_cross()
    end
  end)
  for event, key in pairs(KEYS) do
    listener:On(event, function() open_or_close(key) end)
  end
end

return WindowKeys
