-- A window with a card for each companion, or for each mount, and a button that calls it.
-- The manager has owned (true by id), chosen (an id) and Call(id), and calls OnChange when the server changes them.

local Tables = require("System.Tables")
local Texts = require("System.Texts")
local Widgets = require("System.Widgets")

return function(manager, table_name, chosen_key)
  local window, rows
  local Cards = {}

  local function card_of(row) return window:FindChild("Card" .. row.id) end

  local function fill()
    for _, row in ipairs(rows) do
      local card, is_chosen = card_of(row), manager.chosen == row.id
      local can_be_called = manager.owned[row.id] == true and not is_chosen
      Widgets.Text(card, "Name", Texts.Translate(Tables.Row("data_actor", row.actor_id).name))
      Widgets.Text(card, "About", Texts.Translate(row.desc))
      Widgets.Text(card, "State", is_chosen and Texts.Get(chosen_key) or Texts.Translate(row.unlock_desc))
      card.Transform:Find("State").SceneObject:SetActive(not can_be_called)
      card.Transform:Find("CallButton").SceneObject:SetActive(can_be_called)
    end
  end

  function Cards.ctor(owner) window, rows = owner, Tables.All(table_name) end

  function Cards.InitUI()
    Widgets.Closes(window)
    for _, row in ipairs(rows) do
      Widgets.OnClick(card_of(row), "CallButton", function() manager.Call(row.id) end)
    end
  end

  function Cards.ResetUI()
    manager.OnChange = fill
    fill()
  end

  function Cards.HideUI() manager.OnChange = nil end

  Cards.Destroy = Cards.HideUI

  return Cards
end
