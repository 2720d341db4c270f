-- The page of the settings on which the player says how his role fights alone. The server keeps these options.

local Texts = require("System.Texts")
local Widgets = require("System.Widgets")

-- Quarters, which survive being sent as whole percents.
local DRINK_BELOW = { 0, 0.25, 0.5, 0.75 }
local RANGES = zr.EHookRangeType

local Page = {}
local is_filling = false

local function options() return zr.HookSettingManager.Instance end

local function on_change(page, name, class, apply)
  Widgets.Get(page, name, class).Changed:Add(function(value)
    if not is_filling then apply(value) end
  end)
end

function Page.Init(page)
  on_change(page, "DrinkChoice", "Dropdown", function(index) options().UseHPDrugHPRatio = DRINK_BELOW[index + 1] end)
  on_change(page, "BuyCheck", "Toggle", function(is_on) options().AutoBuyDrug = is_on end)
  on_change(page, "PlaceCheck", "Toggle", function(is_on) options().RangeType = is_on and RANGES.FixedPos or RANGES.InRange end)
  on_change(page, "PickCheck", "Toggle", function(is_on) options().AutoPickDrop = is_on end)
  for id in pairs(options().AutoPickDropInfos) do
    on_change(page, "KindCheck" .. id, "Toggle", function(is_on) options():ChangeAutoPickDropSetting(id, is_on) end)
  end
end

local function fill_drinking(page)
  local names, chosen = {}, 0
  for i, share in ipairs(DRINK_BELOW) do
    names[i] = Texts.Get("AUTO_FIGHT_DRINK_" .. i)
    if share <= options().UseHPDrugHPRatio then chosen = i - 1 end
  end
  local choice = Widgets.Get(page, "DrinkChoice", "Dropdown")
  choice:SetOptions(names)
  choice.Value = chosen
end

function Page.Fill(page)
  is_filling = true
  fill_drinking(page)
  Widgets.Get(page, "BuyCheck", "Toggle").IsOn = options().AutoBuyDrug
  Widgets.Get(page, "PlaceCheck", "Toggle").IsOn = options().RangeType == RANGES.FixedPos
  Widgets.Get(page, "PickCheck", "Toggle").IsOn = options().AutoPickDrop
  for id, kind in pairs(options().AutoPickDropInfos) do
    Widgets.Text(page, "Kind" .. id, Texts.Translate(kind.Name))
    Widgets.Get(page, "KindCheck" .. id, "Toggle").IsOn = kind.IsOn
  end
  is_filling = false
end

return Page
