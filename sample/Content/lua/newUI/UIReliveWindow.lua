-- Lets a fallen player ask to be mended. He cannot close it.

local Server = require("System.Server")
local Widgets = require("System.Widgets")

local window
local Relive = {}

function Relive.ctor(owner) window = owner end

function Relive.InitUI()
  Widgets.OnClick(window, "ReliveButton", function() Server.SendToMap("C2SNwarRevive") end)
end

function Relive.Escape() end

return Relive
