-- Tells a young player of a limit: 0 it is no time to play, 1 how much of today's time is left, 2 it is used up.

local Texts = require("System.Texts")
local Widgets = require("System.Widgets")

local window
local Limit = {}

function Limit.ctor(owner)
  window = owner
end

function Limit.InitUI()
  local function close() Widgets.Close(window) end
  Widgets.OnClick(window, "OkButton", close)
  Widgets.OnClick(window, "CloseButton", close)
end

-- With 1 come the minutes played and those left.
function Limit.ResetUI()
  local told = window.ShowParam
  local kind = math.tointeger(told[0])
  Widgets.Const(window, "Title", "PLAY_TIME_TITLE")
  Widgets.Text(window, "Message", kind == 1 and Texts.Get("PLAY_TIME_1", told[1], told[2]) or Texts.Get("PLAY_TIME_" .. kind))
end

return Limit
