-- Hands the display's joystick to the movement input.

local Widgets = require("System.Widgets")

local stick
local Stick = {}

function Stick.ctor(part)
  stick = Widgets.Get(part.Window, "Stick", "zr.ui.UIJoystick")
end

function Stick.EnableBehaviour(is_enabled)
  zr.GameInput.Instance.Joystick = is_enabled and stick or nil
end

return Stick
