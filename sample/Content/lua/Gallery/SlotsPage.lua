-- The gallery's page of slots, portraits and bubbles.

local Cards = require("Gallery.Cards")
local Goods = require("Goods.Goods")
local Slots = require("Goods.Slots")
local Widgets = require("System.Widgets")

local Page = {}

local TEA, CLAY, GLAZE, PAPER, HAMMER, EMBER = 1001, 3001, 3007, 3101, 4112, 2005
local BUBBLE, FRAME = 7001, 8001

-- Fills a slot with goods, some of whose keys are changed.
local function show(card, name, type_id, changes)
  local slot, goods = Slots.Get(card, name), Goods.Of(type_id)
  for key, value in pairs(changes or {}) do goods[key] = value end
  Slots.Fill(slot, goods, false)
  return slot
end

function Page.Signs(card)
  show(card, "Signed", GLAZE, { AngleSignIconType = 2 })
  show(card, "Cheap", TEA, { discount = 5, num = 12 })
  show(card, "Rare", GLAZE, { GetRare = function() return 1 end })
  show(card, "New", CLAY, { num = 99 }).ShowNewSign = true
end

function Page.Marks(card)
  local checked = show(card, "Checked", GLAZE)
  checked.ShowCheckImage = true
  checked:SetCustomFunc(function() checked.ShowCheckImage = not checked.ShowCheckImage end)
  show(card, "Fashion", PAPER, { sub_type = 7 }):SetEquipLvText("+3")
  local helper = Slots.Get(card, "Helper")
  helper:SetMercenaryHead("Heads@Sparrow", 1)
  helper:SetMercenaryUserCount("2", true)
  show(card, "Shining", EMBER):ShowQualityEffect2(true)
end

function Page.Expiry(card)
  local now = zr.Game.Instance.ServerTime
  show(card, "Soon", TEA, { expire_time = now + 5, overdue_notice_time = 60 })
  show(card, "Gone", TEA, { expire_time = 1 })
end

function Page.Prices(card)
  local short, plain = show(card, "Short", PAPER), show(card, "Plain", PAPER)
  short.IsCostItem, short.NeedNum = true, 3
  plain.IsCostItemNoGrey, plain.NeedNum = true, 3
  show(card, "Pressed", TEA):IsSupportDown(true)
  zr.GoodsHelper.GetGoodsIconTexutreByTypeId(HAMMER, Widgets.Get(card, "Icon", "RawImage"))
end

function Page.Locked(card)
  local cell = Widgets.Get(card, "Cell", "zr.ui.UILockCDSlot")
  local function start()
    local now = zr.Game.Instance.ServerTime
    cell:RestTime(now, now + 5)
  end
  cell:Init(function()
    start()
    Cards.Report(card, "Counts again")
  end, nil)
  start()
end

function Page.Handbook(card)
  for id, entry in ipairs({ { "Soaked", 0 }, { "Glaze", 3 }, { "Seams", 7 } }) do
    local name, stars = entry[1], entry[2]
    local slot = Widgets.Get(card, "Entry" .. id, "zr.ui.UIHandBookItemSlot")
    slot:SetHandBookInfo(id, name, stars, stars == 7, false)
    slot:SetHandBookPicture("Assets/Res/L_UI/Textures/Buffs/" .. name .. ".png")
    slot.OnHandBookItemClick = function()
      Cards.Report(card, name)
      return true
    end
  end
end

function Page.Portraits(card)
  local head, is_grey = Widgets.Get(card, "Head", "zr.UIRoleHeadWidget"), false
  head:SetRoleHeadItem(Widgets.Get(card, "Head", "SpriteArray"):LoadSprite("Heads@Wenna"), FRAME, 30, false, function()
    is_grey = not is_grey
    head:SetRoleHeadAndPhotoFrameGrey(is_grey)
    Cards.Report(card, is_grey and "Away" or "Here")
  end)
end

function Page.Bubbles(card)
  local bubble, part = Widgets.Get(card, "Bubble", "zr.UIChatBubbleWidget"), BUBBLE
  bubble:SetModelId(part)
  Widgets.OnClick(card, "Text", function()
    part = part == 0 and BUBBLE or 0
    bubble:SetModelId(part)
  end)
end

return Page
