-- One item of goods as slots and tips read it: its row of the table, and the server's record when the player has it.

local Tables = require("System.Tables")

local Goods = class()

Goods.WORN = zr.GameConst.BAG_TYPE_INSTALL_1

local base_attributes -- by goods type, as the table writes them

local function role() return zr.LocalPlayerManager.Instance.LocalActorAttribute end

-- Goods that the tables do not know show the stand-in icon.
function Goods.Of(type_id, record)
  local row = Tables.Row("data_goods", type_id) or {}
  local goods = Goods.New()
  goods.row, goods.record = row, record
  goods.type_idx, goods.num, goods.bag_type = type_id, record and record.num or 1, record and record.type or zr.GameConst.BAG_TYPE_NORMAL
  goods.color_type, goods.icon_id, goods.cd_id = row.color_type or 0, row.icon_id or 0, row.cd_id or 0
  goods.main_type, goods.sub_type, goods.place = row.main_type or 0, row.sub_type or 0, row.equip_pos or 0
  goods.expire_time, goods.overdue_notice_time = record and record.expire_time or 0, 0
  goods.discount, goods.AngleSignIconType, goods.effect = 0, 0, ""
  return goods
end

function Goods:Name()
  return zr.GoodsHelper.GetGoodsColor_whiteBkg(self.color_type) .. (self.row.name or "?") .. "</color>"
end

function Goods:FitsVocation() return (self.row.vocation or 0) == 0 or self.row.vocation == role().Vocation end

function Goods:FitsLevel() return (self.row.need_lv or 0) <= role().Level end

function Goods:BaseAttributes()
  if not base_attributes then
    base_attributes = {}
    for _, row in ipairs(Tables.All("data_ep_base_attr")) do base_attributes[row.gid] = row.base_attr end
  end
  local attributes = zr.ActorAttribute()
  for id, value in (base_attributes[self.type_idx] or ""):gmatch("(%d+),(%d+)") do attributes:Add(tonumber(id), tonumber(value), true, 0) end
  return attributes
end

function Goods:LegendAttributes()
  local attributes = zr.Equip.EquipAttributes()
  local equip = self.record and self.record.equip
  for _, line in ipairs(equip and equip.legend_attrs or {}) do attributes:Add(line.id, line.vals) end
  return attributes
end

function Goods:Score()
  self.score = self.score or self:BaseAttributes().Score + self:LegendAttributes().Score
  return self.score
end

-- How much better it is than the equipment that is worn in its place, if there is any.
function Goods:Gain(worn) return self:Score() - (worn and worn:Score() or 0) end

-- Functions that the slot calls -------------------------------------------------------------------------------------

function Goods:GetBind() return self.record and self.record.bind or 0 end

function Goods:GetStar() return self.place > 0 and self:LegendAttributes().Length or 0 end

function Goods:GetRare() return 0 end

function Goods:CanUse_2() return self:FitsVocation() and self:FitsLevel() end

-- A slot calls this at the end of each refresh, which has hidden its arrows. A guide's copy of the slot calls it, too.
function Goods:SetItemSlot(object)
  local is_carried = self.record and self.record.oid and self.bag_type ~= Goods.WORN
  if self.place == 0 or not is_carried then return end
  zr.ui.UIItemNewSlot.Bind(object):RefreshMatch(require("Managers.ItemMgr").Worn(self.place))
end

function Goods:RefreshMatch(other, better, worse)
  local gain = self:Gain(other)
  better:SetActive(gain > 0)
  worse:SetActive(gain < 0)
end

Goods.SpecialRefreshMatch = Goods.RefreshMatch

return Goods
