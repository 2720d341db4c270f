-- Bisque's plans for a wedding. The window makes way for the firework.

local WeddingMgr = require("Managers.WeddingMgr")
local Widgets = require("System.Widgets")

local window
local Wedding = {}

function Wedding.ctor(owner) window = owner end

function Wedding.InitUI()
  Widgets.Closes(window)
  Widgets.OnClick(window, "FireworkButton", function()
    Widgets.CloseSystem(window)
    WeddingMgr.LightFirework()
  end)
end

return Wedding
