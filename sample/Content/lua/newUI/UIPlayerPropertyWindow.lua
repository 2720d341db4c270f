-- The player's figure, and what there is to know about it.

local Widgets = require("System.Widgets")

local window
local Character = {}

local function figure() return Widgets.Get(window, "Figure", "UIModelWithSceneHelper").Instance end

function Character.ctor(owner) window = owner end

function Character.InitUI() Widgets.Closes(window) end

function Character.ResetUI()
  local followsThePlayer, isUIModel, hidden = true, true, false
  figure():LoadLocalPlayerAsync(zr.Game.Instance:GetLocalPlayer(), nil, followsThePlayer, isUIModel, nil, hidden)
end

function Character.HideUI() figure():UnspawnModel() end

return Character
