-- Wenna's shop, or Corra's forge. A price is a slot that holds what the player has against what she asks.

local Goods = require("Goods.Goods")
local Shop = require("Managers.Shop")
local Slots = require("Goods.Slots")
local Widgets = require("System.Widgets")

local TITLES = { [Shop.WENNA] = "GOODS_SHOP_TITLE", [Shop.CORRA] = "GOODS_FORGE_TITLE" }

local window, rows, offers
local ShopWindow = {}

local function fill(row, offer)
  local goods = Goods.Of(offer.gid)
  Slots.Fill(Slots.Get(row, "Slot"), goods, true)
  Widgets.Text(row, "Name", goods:Name())
  Widgets.Text(row, "Story", goods.row.desc)
  local price = Slots.Get(row, "Price")
  Slots.Fill(price, Goods.Of(offer.money_type), true)
  price.IsCostItem = true
  price.NeedNum = offer.cur_price
end

function ShopWindow.ctor(owner) window = owner end

function ShopWindow.InitUI()
  Widgets.Closes(window)
  rows = Widgets.Copies(window, "Offer", function(row, place)
    Widgets.OnClick(row.Transform, "BuyButton", function() Shop.Buy(Shop.Visited, offers[place].gid) end)
  end)
end

function ShopWindow.ResetUI()
  offers = {}
  for _, offer in ipairs(Shop.Offers(Shop.Visited)) do
    if Goods.Of(offer.gid):FitsVocation() then offers[#offers + 1] = offer end
  end
  Widgets.Const(window, "Title", TITLES[Shop.Visited])
  rows:Show(#offers, function(row, place) fill(row.Transform, offers[place]) end)
end

return ShopWindow
