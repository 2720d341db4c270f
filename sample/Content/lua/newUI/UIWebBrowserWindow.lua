-- The game shows no web pages itself. This window names a page's host, and opens the page in the player's browser.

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
