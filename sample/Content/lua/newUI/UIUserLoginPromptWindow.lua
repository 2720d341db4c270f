-- Asks for the player's agreement, which the login window waits for.

local AGREEMENT = "AGREE_PRIVATE_POLIVY" -- written so by the login window, too

local UIUserLoginPromptWindow = {}

local window

local function Close() zr.ui.wui.UIManager.Instance:CloseWindow(window.mWndName) end

local function Agree()
  zr.UserPlayerPrefs.Instance:SetInt(AGREEMENT, 1)
  zr.UserPlayerPrefs.Instance:Save()
  ClientEventMgr.Instance:FireEvent(zr.ClientEvent.CE_AGREE_USER_PROTOCOL)
  Close()
end

local function ShowPolicy(kind)
  return function() zr.ui.wui.UIManager.Instance:ShowWindow("UIPolicyNoticeWindow", kind) end
end

function UIUserLoginPromptWindow.ctor(owner) window = owner end

function UIUserLoginPromptWindow.InitUI()
  local buttons = { AgreeButton = Agree, RefuseButton = Close, RulesButton = ShowPolicy(1), PrivacyButton = ShowPolicy(2) }
  for name, action in pairs(buttons) do
    window:FindChild(name):GetComponent("Button").Clicked:Add(action)
  end
end

return UIUserLoginPromptWindow
