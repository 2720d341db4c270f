-- What the pages of the gallery have in common. A page is a table of functions, each called like the card that it fills.

local Widgets = require("System.Widgets")

local Cards = {}

function Cards.Fill(root, page)
  for name, fill in pairs(page) do fill(Widgets.Find(root.Transform, name).Transform) end
end

-- Shows a text below the card's widget, and writes it to the log.
function Cards.Report(card, text)
  Widgets.Text(card, "Report", text)
  print(card.Name .. " reported: " .. text)
end

-- Puts numbered copies of a hidden widget into the card's list, a step apart, with a margin at both ends.
function Cards.LineUp(card, name, count, step, margin)
  local list = Widgets.Get(card, "List", "ScrollView")
  Widgets.Copies(card, name):Show(count, function(copy, place)
    local rect = copy.Transform.Rect
    local along = (margin or 0) + (place - 1) * step
    if list.Vertical then
      rect.AnchoredPosition = Hearth.Vector2(0, -along - (1 - rect.Pivot.Y) * step)
    else
      rect.AnchoredPosition = Hearth.Vector2(along + rect.Pivot.X * step, -(1 - rect.Pivot.Y) * list.Content.SizeDelta.Y)
    end
    Widgets.Text(copy.Transform, "Text", tostring(place))
  end)
  list.Content:SetSize(list.Vertical and 1 or 0, count * step + 2 * (margin or 0))
  return list
end

return Cards
