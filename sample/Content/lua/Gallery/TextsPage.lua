-- The gallery's page of texts, and of what grows with them.

local Cards = require("Gallery.Cards")
local Widgets = require("System.Widgets")

local Page = {}

local SAYINGS = { "Mind the glaze.", "A crack is only a place where a story got in, says Luma.", "" }

function Page.Rolling(card)
  local roll, sum = Widgets.Get(card, "Roll", "UIRollNumWidget"), 0
  roll.mOnFinish = function() Cards.Report(card, "Arrived") end
  Widgets.OnClick(card, "More", function()
    sum = sum + 1250
    roll:SetNewNum(sum)
  end)
end

function Page.Colours(card)
  Widgets.Get(card, "Check", "Toggle").Changed:Add(function(is_on) Widgets.Find(card, "Flame"):SetActive(is_on) end)
end

function Page.Ground(card)
  local label, place = Widgets.Get(card, "Saying", "Label"), 1
  label.Text = SAYINGS[place]
  Widgets.OnClick(card, "Next", function()
    place = place % #SAYINGS + 1
    label.Text = SAYINGS[place]
    Cards.Report(card, TextHelper.CalculateLengthOfText(label, label.Text) .. " wide in one line")
  end)
end

function Page.Growing(card)
  local stack = Widgets.Find(card, "Stack").Transform
  Widgets.OnClick(card, "Add", function()
    if stack.ChildCount == 3 then return end
    local bowl = zr.ui.wui.UIHelper.InstUIObject(Widgets.Find(card, "Bowl"))
    bowl.Transform:SetParent(stack, false)
    bowl:SetActive(true)
  end)
end

function Page.Voice(card)
  local message, words = Widgets.Get(card, "Message", "ChatVoiceLayoutAdapt"), Widgets.Get(card, "Words", "Label")
  message:SetLayoutPadding()
  Widgets.OnClick(card, "Write", function()
    words.Text = words.Text == "" and SAYINGS[1] or ""
    message:SetLayoutPadding()
  end)
end

function Page.Arranging(card)
  local cases = Widgets.Get(card, "Table", "UIRectInfoSetting")
  Widgets.Get(card, "Check", "Toggle").Changed:Add(function(is_on)
    if is_on then cases:SetUsingCaseId(1) else cases:ResetToDefault() end
  end)
end

return Page
