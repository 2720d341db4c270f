-- The gallery's page of lists.

local Cards = require("Gallery.Cards")
local Widgets = require("System.Widgets")

local Page = {}

local MANY, ROW, STEP = 10000, 40, 44

local KINDS = { "Cups", "Jars", "Lids", "Bowls", "Vases" }

function Page.Heights(card)
  local list = Widgets.Get(card, "List", "DynamicScorll")
  list.onSetFunc = function(index, row)
    row:SetActive(true)
    row.Transform.Rect:SetSize(1, 28 + index % 3 * 16)
    Widgets.Text(row.Transform, "Text", "Pot " .. index)
  end
  list.onSlider2Top = function() Cards.Report(card, "At the top") end
  list.onSlider2Bottom = function() Cards.Report(card, "At the bottom") end
  list.totalCount = 100
end

function Page.Wrapping(card)
  local list = Widgets.Get(card, "List", "zr.ui.wui.UIWrapContent")
  list.onItemRefresh = function(row, _, index) Widgets.Text(row.Transform, "Text", "Pot " .. index) end
  list.itemCount = MANY
end

function Page.TwoLevels(card)
  local list = Widgets.Get(card, "List", "HierarchicalList")
  list.UpdateFirstNodeCallback = function(header, first, is_open)
    Widgets.Text(header.Transform, "Head", (is_open and "– " or "+ ") .. KINDS[first + 1])
  end
  list.UpdateSecondNodeCallback = function(entry, _, second, is_chosen)
    Widgets.Text(entry.Transform, "Text", "Size " .. second + 1 .. (is_chosen and ", chosen" or ""))
  end
  list.OnChooseCallback = function(first, second) Cards.Report(card, KINDS[first + 1] .. (second < 0 and "" or " of size " .. second + 1)) end
  list:SetData(#KINDS, { 2, 0, 12, 1, 3 })
end

function Page.ThreeLevels(card)
  local tree = Widgets.Get(card, "List", "UIExpandScrollView")
  local content = Widgets.Get(card, "List", "ScrollView").Content
  local levels = { UIExpandScrollView.FirstClassNode, UIExpandScrollView.SecondClassNode, UIExpandScrollView.ThirdClassNode }
  local names = { KINDS, { "Plain", "Glazed" }, { "Small", "Large" } }

  local function grow(owner, level)
    for place, name in ipairs(names[level]) do
      local node = levels[level]()
      node.Index, node.SelfHeight, node.Offset = place - 1, ROW, STEP - ROW
      node.ParentExpandScrollView, node.UIItemTemplateObject = tree, Widgets.Find(card, "Node")
      node.SpawnCallback = function()
        local row = node.UIItemObject
        row.Name = name
        row:GetComponent("Button").Clicked:Add(function() node:NotifyClicked() end)
        Widgets.Text(row.Transform, "Text", ("    "):rep(level - 1) .. name)
        -- The tree does not set the length of the list itself.
        content:SetSize(1, row.Transform.Parent.ChildCount * STEP)
      end
      node.ClickedCallback = function() Cards.Report(card, name) end
      if level > 1 then node.Parent = owner end
      if level < #levels then grow(node, level + 1) end
      owner.Nodes:Add(node)
    end
  end

  grow(tree, 1)
  tree:Expand(-1)
end

function Page.Ellipse(card) Cards.LineUp(card, "Row", 12, STEP) end

function Page.Curve(card)
  Cards.LineUp(card, "Tile", 12, 56)
  Widgets.Get(card, "List", "BezierScrollViewMove"):MoveAllChild()
end

function Page.Centring(card)
  Cards.LineUp(card, "Row", 12, STEP, 68)
  Widgets.Get(card, "List", "zr.ui.wui.UICenterOnChild").onCenter = function(row) Cards.Report(card, "Centred " .. row.Name) end
end

function Page.Choice(card)
  local choice = Widgets.Get(card, "List", "DropDownEx")
  choice:SetOptions(KINDS)
  choice.Value = 3
  choice.onShow = function() Cards.Report(card, "Opened") end
  choice.Changed:Add(function(index) Cards.Report(card, KINDS[index + 1]) end)
end

return Page
