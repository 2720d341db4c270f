-- What the shops sell, as the server tells it, and what Corra takes.

local Events = require("System.Events")
local Server = require("System.Server")
local Tables = require("System.Tables")
local Texts = require("System.Texts")

local Shop = { WENNA = 1, CORRA = 2 }

-- The shop that the window shows.
Shop.Visited = Shop.WENNA

local FOR_FIGHTERS = 10

local offers = {} -- by shop

function Shop.Start()
  Server.On("S2CShopGoods", function(message)
    offers[message.type] = message.list
    Events.Fire("CE_MALL_RECV_SHOP_GOODS", message.type)
  end)
  Server.On("S2CShopBuy", function(message)
    if message.type == FOR_FIGHTERS then return end
    local name = zr.GoodsHelper.GetGoodsOriginalNameByTypeId(message.gid)
    -- Each purchase is shown, also of the same goods.
    zr.UINotice.Instance:ShowMessage(Texts.Get("BAG_GET_GOODS", name, message.num), false)
  end)
  Events.Listener():On("CE_ALL_SYSTEM_INITED", function()
    for _, shop in ipairs { Shop.WENNA, Shop.CORRA, FOR_FIGHTERS } do Server.Send("C2SShopGoods", { type = shop }) end
  end)
end

function Shop.Offers(shop) return offers[shop] or {} end

function Shop.Open(shop)
  Shop.Visited = shop
  zr.ui.wui.UIManager.Instance:ShowSysWindow("UIShopWindow")
end

function Shop.Buy(shop, type_id) Server.Send("C2SShopBuy", { type = shop, gid = type_id, num = 1 }) end

-- What Corra pays for a whole stack; nil for goods that she does not take.
function Shop.SalePrice(goods)
  local row = Tables.Row("data_sale", goods.type_idx)
  return row and row.price * goods.num
end

function Shop.Sell(goods)
  Server.Send("C2SGoodsSell", { oid = goods.record.oid, num = goods.num, bag_type = goods.bag_type })
end

-- Functions that compiled code calls --------------------------------------------------------------------------------

function MallDataManager_GetMoneyTypeAndPriceByGoodsId(shop, type_id)
  for _, offer in ipairs(Shop.Offers(shop)) do
    if offer.gid == type_id then return offer.money_type, offer.cur_price end
  end
end

function MallHelper_OnOpenMallAndSelectItem() Shop.Open(Shop.WENNA) end

return Shop
