-- Asks for the player's agreement when he has pressed "Enter" without it, and then enters.

local Events = require("System.Events")
local Widgets = require("System.Widgets")

local UIManager = zr.ui.wui.UIManager

local RULES, PRIVACY = 1, 2 -- as UIPolicyNoticeWindow counts its texts
local AGREEMENT = "AGREE_PRIVATE_POLIVY" -- written so by the login window, too

local window
local Prompt = {}

local function close() Widgets.Close(window) end

local function agree()
  zr.UserPlayerPrefs.Instance:SetInt(AGREEMENT, 1)
  zr.UserPlayerPrefs.Instance:Save()
  Events.FireWith("CE_AGREE_USER_PROTOCOL")
  close()
  UIManager.Instance:GetWindow("UIQuickLoginWindow"):OnClickLoginButton()
end

local function show_policy(kind)
  return function() UIManager.Instance:ShowWindow("UIPolicyNoticeWindow", kind) end
end

function Prompt.ctor(owner)
  window = owner
end

function Prompt.InitUI()
  Widgets.OnClick(window, "AgreeButton", agree)
  Widgets.OnClick(window, "RefuseButton", close)
  Widgets.OnClick(window, "RulesButton", show_policy(RULES))
  Widgets.OnClick(window, "PrivacyButton", show_policy(PRIVACY))
end

return Prompt
