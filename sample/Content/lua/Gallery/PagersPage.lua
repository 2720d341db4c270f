-- The gallery's page of pagers, and of what is swiped, held and dragged.

local Cards = require("Gallery.Cards")
local Widgets = require("System.Widgets")

local Page = {}

local WIDTH = 236

local function tell_page(card, index, count) Cards.Report(card, ("Page %d of %d"):format(index + 1, count)) end

function Page.Sideways(card)
  local pager = Widgets.Get(card, "List", "ScrollPageEx")
  pager.LoopItemRefreshData = function(cell, index)
    Widgets.Text(cell.Transform, "Text", tostring(index + 1))
    return true
  end
  pager.OnPageChanged = function(count, index) tell_page(card, index, count) end
  pager.DataCount = 20
  pager:BuildLayout()
end

Page.Downwards = Page.Sideways

function Page.Dotted(card)
  Cards.LineUp(card, "Tile", 4, WIDTH)
  local pager = Widgets.Get(card, "List", "ScrollPage")
  pager:ChangePage(0)
  pager.PageChangeAction = function() tell_page(card, pager.CurrentPageIndex, 4) end
end

function Page.Nearest(card)
  local list = Cards.LineUp(card, "Tile", 4, WIDTH)
  local pager = Widgets.Get(card, "List", "ScrollViewCenter")
  local told = 0
  Widgets.OnClick(card, "Back", function() pager:ToLeft() end)
  Widgets.OnClick(card, "Forward", function() pager:ToRight() end)
  list.Changed:Add(function()
    if pager:GetCurrentPageIndex() == told then return end
    told = pager:GetCurrentPageIndex()
    tell_page(card, told, pager:GetTotalPages())
  end)
end

function Page.Snapping(card)
  local count, step = 5, 104
  Cards.LineUp(card, "Tile", count, step, (WIDTH - step) / 2)
  for place = 1, count do Widgets.Find(card, "Tile" .. place).Name = tostring(place - 1) end
  local swipe = Widgets.Get(card, "Content", "SwipScroll")
  swipe.SelectBackFun = function(index)
    tell_page(card, index, count)
    return true
  end
  swipe.dataCount = count
end

function Page.Swiping(card)
  local swipes, page = Widgets.Get(card, "Tile", "UITargetWindowPage"), 1
  local function turn(by)
    page = page + by
    Widgets.Text(card, "Tile", tostring(page))
    Cards.Report(card, by > 0 and "Onwards" or "Back")
  end
  swipes.OnTurnLeft = function() turn(-1) end
  swipes.OnTurnRight = function() turn(1) end
  Widgets.Text(card, "Tile", tostring(page))
end

function Page.Holding(card)
  local press, was_held = Widgets.Get(card, "Bellows", "LongTimePress"), false
  press.onPressLongTime = function()
    was_held = true
    Cards.Report(card, "Held")
  end
  press.onUnPress = function()
    Cards.Report(card, was_held and "Let go" or "Too short")
    was_held = false
  end
end

function Page.Placing(card)
  local GREEN, PLUM = 1, 2
  local tool = Widgets.Get(card, "Board", "DragUITools")
  for name, tag in pairs({ Left = GREEN, Middle = PLUM, Right = GREEN }) do tool:AddPlacePoint(Widgets.Find(card, name), tag) end
  tool:AddDragPoint(Widgets.Find(card, "Piece"), Widgets.Find(card, "Left"), GREEN)
  tool.CallBackFun = function(place) Cards.Report(card, tool:GetSelectAndPlaceObj() and place.Name or "Back home") end
end

return Page
