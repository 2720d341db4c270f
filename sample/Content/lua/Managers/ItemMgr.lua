-- The player's bags, and what the tables say about goods.

local Events = require("System.Events")
local Goods = require("Goods.Goods")
local Server = require("System.Server")
local Tables = require("System.Tables")
local ColorText = require("Managers.ColorText")
local Texts = require("System.Texts")
local cells = require("LuaDB.Bags")

local ItemMgr = {}

local NORMAL_BAG = zr.GameConst.BAG_TYPE_NORMAL

local MONEY = 11

local bags = {}      -- by bag type: the goods by their own id
local sizes = {}     -- by bag type: the server's record
local cooldowns = {} -- by group: when it began, in server seconds

local function goods_row(type_id) return Tables.Row("data_goods", type_id) or {} end

local function bag_of(type)
  bags[type] = bags[type] or {}
  return bags[type]
end

local function on_goods(message)
  local bag = bag_of(message.type)
  for _, record in ipairs(message.goods) do bag[record.oid] = Goods.Of(record.gid, record) end
  ItemMgr.TellChange()
end

local function on_deleted(message)
  local bag = bag_of(message.type)
  for _, oid in ipairs(message.oids) do bag[oid] = nil end
  ItemMgr.TellChange()
end

local function on_size(message)
  sizes[message.bag_type] = message
  ItemMgr.TellChange()
end

local function on_cooldowns(message)
  for _, cooldown in ipairs(message.cds) do
    cooldowns[cooldown.cd_id] = cooldown.time
    Events.Fire("CE_GOODS_CD_UPDATE", cooldown.cd_id)
  end
end

function ItemMgr.Start()
  Server.On("S2CGoodsList", on_goods)
  Server.On("S2CGoodsDel", on_deleted)
  Server.On("S2CBagSize", on_size)
  Server.On("S2CGoodsCd", on_cooldowns)
  -- Nothing is left to do: the messages about the bag and the cooldown come before this one.
  Server.On("S2CGoodsUse", function() end)
  -- Slots that show a price count money, too.
  Events.Listener():On("CE_MONEY_UPDATE", ItemMgr.TellChange)
  Events.Listener():On("CE_ALL_SYSTEM_INITED", function()
    -- What is worn comes first, or all that is carried would seem better for a moment.
    ItemMgr.Request(Goods.WORN)
    ItemMgr.Request(NORMAL_BAG)
  end)
end

function ItemMgr.Reset()
  bags, sizes, cooldowns = {}, {}, {}
end

function ItemMgr.TellChange()
  Events.FireWith("CE_BAG_UPDATE")
  Events.FireWith("CE_NORMAL_BAG_UPDATE")
end

-- Asks the server for what is in a bag.
function ItemMgr.Request(bag_type)
  Server.Send("C2SGoodsList", { type = bag_type })
end

-- The goods of a bag, the oldest first.
function ItemMgr.List(bag_type)
  local list = {}
  for _, goods in pairs(bag_of(bag_type)) do list[#list + 1] = goods end
  table.sort(list, function(a, b) return a.record.oid < b.record.oid end)
  return list
end

function ItemMgr.Worn(place)
  for _, goods in pairs(bag_of(Goods.WORN)) do
    if goods.place == place then return goods end
  end
  return nil
end

function ItemMgr.SizeRecord() return sizes[NORMAL_BAG] or {} end

function ItemMgr.Size() return cells[NORMAL_BAG] + (ItemMgr.SizeRecord().extra_size or 0) end

-- How many goods of a type are in a bag, by default the normal one. For money, the player's amount.
function ItemMgr.Count(type_id, bag_type)
  if goods_row(type_id).main_type == MONEY then return zr.LocalPlayerManager.Instance:GetMoneyByConst(type_id) end
  local sum = 0
  for _, goods in pairs(bag_of(bag_type or NORMAL_BAG)) do
    if goods.type_idx == type_id then sum = sum + goods.num end
  end
  return sum
end

function ItemMgr.IsFull(added)
  local used = 0
  for _ in pairs(bag_of(NORMAL_BAG)) do used = used + 1 end
  return used + added > ItemMgr.Size()
end

function ItemMgr.Use(goods)
  Server.Send("C2SGoodsUse", { gid = goods.type_idx, num = 1, oid = goods.record.oid })
end

-- Puts equipment on, or takes it off.
function ItemMgr.Move(goods)
  local target = goods.bag_type == Goods.WORN and NORMAL_BAG or Goods.WORN
  Server.Send("C2SEquipMove", { origin = goods.bag_type, target = target, oid = goods.record.oid, index = goods.place })
end

function ItemMgr.OpenCell()
  Server.Send("C2SBagAddSize", { bag_type = NORMAL_BAG, to_cell = ItemMgr.Size() + 1, auto_buy = 0 })
end

local function cooldown_seconds(type_id) return math.floor((goods_row(type_id).cd or 0) / 1000) end

-- Questions of compiled code about goods. The argument is a goods type, a quality or a cooldown group.
local questions = {
  GetGoodsType = function(id) return goods_row(id).main_type end,
  GetGoodsSubType = function(id) return goods_row(id).sub_type end,
  GetGoodsOriginalNameByTypeId = function(id) return goods_row(id).name end,
  GetGoodsColorTypeByTypeId = function(id) return goods_row(id).color_type end,
  GetGoodsIconIdByGid = function(id) return goods_row(id).icon_id end,
  GetGoodsConfigCDByGid = cooldown_seconds,
  GetGoodsCdStartTimeByCdId = function(group) return cooldowns[group] end,
  CheckUseGoodsIsInCD = function(id)
    local start = cooldowns[goods_row(id).cd_id]
    return start ~= nil and zr.Game.Instance.ServerTime < start + cooldown_seconds(id)
  end,
  -- On the ground the amount of money stands directly before its name.
  GetGoodsNameByTypeId_blackBkg = function(id)
    local row = goods_row(id)
    local gap = row.main_type == MONEY and " " or ""
    return row.name and gap .. ColorText.OpenQuality(row.color_type, false) .. row.name .. "</color>"
  end,
  GetGoodsColor_whiteBkg = function(quality) return ColorText.OpenQuality(quality, true) end,
  GetGoodsColor_blackBkg = function(quality) return ColorText.OpenQuality(quality, false) end,
  GetGoodsColorName = function(quality)
    return Texts.Get("GOODS_COLOR_" .. ColorText.QualityName(quality):upper())
  end,
}

-- Functions that compiled code calls --------------------------------------------------------------------------------

function ItemMgr_BagIsFull(added) return ItemMgr.IsFull(added) end

function ItemMgr_GetGoodsNum(type_id, bag_type) return ItemMgr.Count(type_id, bag_type) end

function ItemMgr_GetGoodsInfo(id, question)
  local answer = questions[question]
  return answer and answer(id)
end

function ItemMgr_ShowGoodsTips(goods)
  zr.ui.wui.UIManager.Instance:ShowWindow(goods.place > 0 and "UIEquipmentTipsWindow" or "UIGoodsTipsWindow", goods)
end

function ItemMgr_GetEquipPosByGid(type_id) return goods_row(type_id).equip_pos end

function ItemMgr_ReplaceCommonColor(text, is_light) return ColorText.Replace(text, is_light) end

return ItemMgr
