-- Lets a fallen player ask to be mended. He cannot close it. Without mendings, he may wait for his friends to win, or go.

local Server = require("System.Server")
local Visit = require("Instance.Visit")
local Widgets = require("System.Widgets")

local window
local Relive = {}

function Relive.ctor(owner) window = owner end

local function may_get_up() return Visit.RevivalsLeft ~= 0 end

function Relive.InitUI()
  Widgets.OnClick(window, "ReliveButton", function()
    if may_get_up() then Server.SendToMap("C2SNwarRevive") else InstanceHelper.ExitInstance() end
  end)
end

function Relive.ResetUI()
  Widgets.Const(window, "Comfort", may_get_up() and "RELIVE_TEXT" or "RELIVE_OVER_TEXT")
  Widgets.Const(window, "ReliveButton", may_get_up() and "RELIVE_BUTTON" or "RELIVE_LEAVE")
end

function Relive.Escape() end

return Relive
