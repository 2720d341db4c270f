-- Wenna's shop, or Corra's forge, where one can sell, too. A price is a slot that holds what the player has against what she asks.

local Events = require("System.Events")
local Goods = require("Goods.Goods")
local ItemMgr = require("Managers.ItemMgr")
local Shop = require("Managers.Shop")
local Slots = require("Goods.Slots")
local Texts = require("System.Texts")
local Widgets = require("System.Widgets")

local TITLES = { [Shop.WENNA] = "GOODS_SHOP_TITLE", [Shop.CORRA] = "GOODS_FORGE_TITLE" }
local COINS = 11

local window, rows
local shelf -- by place: the offers, or the goods that the player can sell; those keep their places until he looks anew
local is_selling = false
local listener = Events.Listener()
local ShopWindow = {}

local function fill(row, goods, price, needed)
  Slots.Fill(Slots.Get(row, "Slot"), goods, true)
  Widgets.Text(row, "Name", goods:Name())
  Widgets.Text(row, "Story", goods.row.desc)
  local slot = Slots.Get(row, "Price")
  slot.IsCostItem = false
  Slots.Fill(slot, price, true)
  if needed then
    slot.IsCostItem = true
    slot.NeedNum = needed
  end
end

local function set_button(row, key, is_on)
  Widgets.Const(row, "TradeButton", key)
  Widgets.Get(row, "TradeButton", "Button").Interactable = is_on
end

local function show_offers()
  shelf = {}
  for _, offer in ipairs(Shop.Offers(Shop.Visited)) do
    if Goods.Of(offer.gid):FitsVocation() then shelf[#shelf + 1] = offer end
  end
  rows:Show(#shelf, function(row, place)
    local offer = shelf[place]
    fill(row.Transform, Goods.Of(offer.gid), Goods.Of(offer.money_type), offer.cur_price)
    set_button(row.Transform, "GOODS_BUY", true)
  end)
end

-- Goods that have left the bag since the list was made count as sold.
local function show_belongings()
  local held = {}
  for _, goods in ipairs(ItemMgr.List(zr.GameConst.BAG_TYPE_NORMAL)) do held[goods.record.oid] = goods end
  rows:Show(#shelf, function(row, place)
    local goods = held[shelf[place].record.oid]
    shelf[place] = goods or shelf[place]
    fill(row.Transform, shelf[place], Goods.Of(COINS, { num = Shop.SalePrice(shelf[place]) }))
    set_button(row.Transform, goods and "GOODS_SELL" or "GOODS_SOLD", goods ~= nil)
  end)
end

local function look_for_belongings()
  shelf = {}
  for _, goods in ipairs(ItemMgr.List(zr.GameConst.BAG_TYPE_NORMAL)) do
    if Shop.SalePrice(goods) then shelf[#shelf + 1] = goods end
  end
  show_belongings()
end

local function refresh()
  if is_selling then look_for_belongings() else show_offers() end
  window:FindChild("Nothing"):SetActive(#shelf == 0)
  window:FindChild("PriceHeading"):SetActive(not is_selling)
  Widgets.Get(window, "List", "ScrollView").VerticalPosition = 1
end

local function trade(row, place)
  if not is_selling then return Shop.Buy(Shop.Visited, shelf[place].gid) end

  local goods = shelf[place]
  local function sell()
    Shop.Sell(goods)
    set_button(row, "GOODS_SELL", false)
  end
  if goods.num == 1 then return sell() end
  local question = Texts.Get("GOODS_SELL_ALL", goods.row.name, goods.num, Shop.SalePrice(goods))
  zr.ui.UIWidgetHelp.Instance:ShowNoticeDlg(zr.ui.wui.UINoticeWindow.EWindowType.WT_OK_Cancel, question, sell, nil)
end

function ShopWindow.ctor(owner) window = owner end

function ShopWindow.InitUI()
  Widgets.Closes(window)
  rows = Widgets.Copies(window, "Offer", function(row, place)
    Widgets.OnClick(row.Transform, "TradeButton", function() trade(row.Transform, place) end)
  end)
  Widgets.Get(window, "SellTab", "Toggle").Changed:Add(function(is_on)
    is_selling = is_on
    refresh()
  end)
end

function ShopWindow.ResetUI()
  Widgets.Const(window, "Title", TITLES[Shop.Visited])
  window:FindChild("Tabs"):SetActive(Shop.Visited == Shop.CORRA)
  Widgets.Get(window, "BuyTab", "Toggle").IsOn = true
  is_selling = false
  refresh()
  listener:Off()
  listener:On("CE_BAG_UPDATE", function() if is_selling then show_belongings() end end)
end

function ShopWindow.HideUI() listener:Off() end

ShopWindow.Destroy = ShopWindow.HideUI

return ShopWindow
