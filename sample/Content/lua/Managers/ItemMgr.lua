-- The player's bags, and what the tables say about goods.

local Server = require("System.Server")
local Tables = require("System.Tables")
local ColorText = require("Managers.ColorText")
local cells = require("LuaDB.Bags")

local ItemMgr = {}

local NORMAL_BAG = zr.GameConst.BAG_TYPE_NORMAL

local bags = {}        -- by bag type: the goods by their own id
local extra_cells = {} -- by bag type

local function bag_of(type)
  bags[type] = bags[type] or {}
  return bags[type]
end

local function on_goods(message)
  local bag = bag_of(message.type)
  for _, goods in ipairs(message.goods) do bag[goods.oid] = goods end
  ItemMgr.TellChange()
end

local function on_deleted(message)
  local bag = bag_of(message.type)
  for _, oid in ipairs(message.oids) do bag[oid] = nil end
  ItemMgr.TellChange()
end

local function on_size(message)
  extra_cells[message.bag_type] = message.extra_size
end

function ItemMgr.Start()
  Server.On("S2CGoodsList", on_goods)
  Server.On("S2CGoodsDel", on_deleted)
  Server.On("S2CBagSize", on_size)
  ClientEventMgr.Instance:SubscribeClientEvent(zr.ClientEvent.CE_ALL_SYSTEM_INITED, function()
    ItemMgr.Request(NORMAL_BAG)
  end)
end

function ItemMgr.Reset()
  bags, extra_cells = {}, {}
end

function ItemMgr.TellChange()
  ClientEventMgr.Instance:FireEvent(zr.ClientEvent.CE_NORMAL_BAG_UPDATE, nil)
end

-- Asks the server for what is in a bag.
function ItemMgr.Request(bag_type)
  Server.Send("C2SGoodsList", { type = bag_type })
end

-- All goods of a kind in one bag, or in the normal one.
function ItemMgr.Count(type_id, bag_type)
  local sum = 0
  for _, goods in pairs(bag_of(bag_type or NORMAL_BAG)) do
    if goods.gid == type_id then sum = sum + goods.num end
  end
  return sum
end

function ItemMgr.IsFull(added)
  local used = 0
  for _ in pairs(bag_of(NORMAL_BAG)) do used = used + 1 end
  return used + added > cells[NORMAL_BAG] + (extra_cells[NORMAL_BAG] or 0)
end

local function goods_row(type_id) return Tables.Row("data_goods", type_id) or {} end

-- Questions of compiled code about goods: the first argument is a goods type or a quality.
local questions = {
  GetGoodsType = function(id) return goods_row(id).main_type end,
  GetGoodsSubType = function(id) return goods_row(id).sub_type end,
  GetGoodsOriginalNameByTypeId = function(id) return goods_row(id).name end,
  GetGoodsColorTypeByTypeId = function(id) return goods_row(id).color_type end,
  GetGoodsIconIdByGid = function(id) return goods_row(id).icon_id end,
  GetGoodsConfigCDByGid = function(id) return goods_row(id).cd end,
  GetGoodsNameByTypeId_blackBkg = function(id)
    local row = goods_row(id)
    return row.name and ColorText.OpenQuality(row.color_type, false) .. row.name .. "</color>"
  end,
  GetGoodsColor_whiteBkg = function(quality) return ColorText.OpenQuality(quality, true) end,
  GetGoodsColor_blackBkg = function(quality) return ColorText.OpenQuality(quality, false) end,
  GetGoodsColorName = function(quality)
    return zr.TextHelper.GetConstText("GOODS_COLOR_" .. ColorText.QualityName(quality):upper())
  end,
}

-- Asked for by compiled code ----------------------------------------------------------------------------------------

function ItemMgr_BagIsFull(added) return ItemMgr.IsFull(added) end

function ItemMgr_GetGoodsNum(type_id, bag_type) return ItemMgr.Count(type_id, bag_type) end

function ItemMgr_GetGoodsInfo(id, question)
  local answer = questions[question]
  return answer and answer(id)
end

function ItemMgr_GetEquipPosByGid(type_id) return goods_row(type_id).equip_pos end

function ItemMgr_ReplaceCommonColor(text, is_light) return ColorText.Replace(text, is_light) end

return ItemMgr
