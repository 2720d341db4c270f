-- Wenna's shop. A price is a slot that holds what the player has against what she asks.

local Goods = require("Goods.Goods")
local Shop = require("Managers.Shop")
local Slots = require("Goods.Slots")
local Widgets = require("System.Widgets")

local window, rows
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
    Widgets.OnClick(row.Transform, "BuyButton", function() Shop.Buy(Shop.WENNA, Shop.Offers(Shop.WENNA)[place].gid) end)
  end)
end

function ShopWindow.ResetUI()
  local offers = Shop.Offers(Shop.WENNA)
  rows:Show(#offers, function(row, place) fill(row.Transform, offers[place]) end)
end

return ShopWindow
