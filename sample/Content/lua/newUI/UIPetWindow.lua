-- The companions, and the choice of the one that comes along.

local Companion = require("Managers.Companion")
local Tables = require("System.Tables")
local Texts = require("System.Texts")
local Widgets = require("System.Widgets")

local window, rows
local Pets = {}

local function card_of(row) return window:FindChild("Card" .. row.id) end

local function fill()
  for _, row in ipairs(rows) do
    local card, is_chosen = card_of(row), Companion.chosen == row.id
    local can_be_called = Companion.owned[row.id] == true and not is_chosen
    Widgets.Text(card, "Name", Texts.Translate(Tables.Row("data_actor", row.actor_id).name))
    Widgets.Text(card, "About", Texts.Translate(row.desc))
    Widgets.Text(card, "State", is_chosen and Texts.Get("COMPANIONS_WITH_YOU") or Texts.Translate(row.unlock_desc))
    card.Transform:Find("State").SceneObject:SetActive(not can_be_called)
    card.Transform:Find("CallButton").SceneObject:SetActive(can_be_called)
  end
end

function Pets.ctor(owner)
  window, rows = owner, Tables.All("data_pet")
end

function Pets.InitUI()
  Widgets.Closes(window)
  for _, row in ipairs(rows) do
    Widgets.OnClick(card_of(row), "CallButton", function() Companion.Call(row.id) end)
  end
end

function Pets.ResetUI()
  Companion.OnChange = fill
  fill()
end

function Pets.HideUI()
  Companion.OnChange = nil
end

Pets.Destroy = Pets.HideUI

return Pets
