-- What the compiled store leaves to the scripts: its close button.

local Widgets = require("System.Widgets")

local Charge = {}

function Charge.ctor(part) Widgets.Closes(part.Window) end

return Charge
