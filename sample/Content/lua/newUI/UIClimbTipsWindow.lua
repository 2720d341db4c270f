-- Tells during a climb that a finger on the screen speeds it up.

local Widgets = require("System.Widgets")

local window
local Tips = {}

function Tips.ctor(owner) window = owner end

function Tips.ResetUI() Widgets.Const(window, "Text", "CLIMB_HOLD") end

return Tips
