-- Shows a text that players should know: 1 house rules, 2 what is kept about them, 3 advice for parents.

local Widgets = require("System.Widgets")

local window
local Policy = {}

function Policy.ctor(owner)
  window = owner
end

function Policy.InitUI()
  local function close() Widgets.Close(window) end
  Widgets.OnClick(window, "OkButton", close)
  Widgets.OnClick(window, "CloseButton", close)
end

function Policy.ResetUI()
  local kind = math.tointeger(window.ShowParam[0])
  Widgets.Const(window, "Title", "POLICY_TITLE_" .. kind)
  Widgets.Const(window, "PolicyText", "POLICY_TEXT_" .. kind)
end

return Policy
