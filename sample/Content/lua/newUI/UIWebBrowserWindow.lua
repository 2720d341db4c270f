-- The game shows no web pages itself: this names the host of the one that it is given, and opens it in the player's browser.

local Widgets = require("System.Widgets")

local window, address
local Page = {}

function Page.ctor(owner)
  window = owner
end

function Page.InitUI()
  local function close() Widgets.Close(window) end
  Widgets.OnClick(window, "CloseButton", close)
  Widgets.OnClick(window, "OpenButton", function()
    zr.ui.UIWidgetHelp.OpenPage(address)
    close()
  end)
end

function Page.ResetUI()
  address = window.ShowParam[0]
  Widgets.Text(window, "HostText", address:match("^%a+://([^/?#]*)") or "")
end

return Page
