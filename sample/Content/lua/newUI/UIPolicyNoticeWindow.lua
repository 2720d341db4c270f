-- Shows a text that players should know: 1 house rules, 2 what is kept about them, 3 advice for parents.

local Text = zr.TextHelper.GetConstText

local UIPolicyNoticeWindow = {}

local window

function UIPolicyNoticeWindow.ctor(owner) window = owner end

function UIPolicyNoticeWindow.InitUI()
  for _, name in ipairs { "OkButton", "CloseButton" } do
    window:FindChild(name):GetComponent("Button").Clicked:Add(function() zr.ui.wui.UIManager.Instance:CloseWindow(window.mWndName) end)
  end
end

function UIPolicyNoticeWindow.ResetUI()
  local kind = math.tointeger(window.ShowParam[0])
  window:FindChild(window:FindChild("Title"), "Text"):GetComponent("Label").Text = Text("POLICY_TITLE_" .. kind)
  window:FindChild("PolicyText"):GetComponent("Label").Text = Text("POLICY_TEXT_" .. kind)
end

return UIPolicyNoticeWindow
