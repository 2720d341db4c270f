-- All that the player carries. Arrows tell whether equipment is better than what he wears.

local Events = require("System.Events")
local Goods = require("Goods.Goods")
local ItemMgr = require("Managers.ItemMgr")
local Slots = require("Goods.Slots")
local Texts = require("System.Texts")
local Widgets = require("System.Widgets")

local NORMAL_BAG = zr.GameConst.BAG_TYPE_NORMAL

local window, cells, locked, outfit
local shown -- by place: the goods that its slot has
local listener = Events.Listener()
local Bag = {}

local function show_locked_cell()
  local size = ItemMgr.SizeRecord()
  local is_coming = (size.ticker_cell or 0) > 0
  locked.SceneObject:SetActive(is_coming)
  locked.Transform:SetAsLastSibling()
  if is_coming then locked:RestTime(size.start_time, size.stop_time) end
end

local function open_cell()
  local seconds = (ItemMgr.SizeRecord().stop_time or 0) - zr.Game.Instance.ServerTime
  if seconds <= 0 then return ItemMgr.OpenCell() end
  Texts.Notify("GOODS_CELL_OPENS", zr.CommonTool.SecondsToStr(seconds))
end

-- What the marks of the slots depend on, apart from their goods.
local function describe_outfit()
  local parts = { zr.LocalPlayerManager.Instance.Level }
  for _, goods in ipairs(ItemMgr.List(Goods.WORN)) do parts[#parts + 1] = goods.record.oid end
  return table.concat(parts, " ")
end

local function refresh()
  local old_outfit = outfit
  outfit = describe_outfit()
  local carried, size = ItemMgr.List(NORMAL_BAG), ItemMgr.Size()
  cells:Show(math.max(size, #carried), function(cell, place)
    local goods = carried[place]
    -- A hidden slot does not hear of cooldowns.
    if goods == shown[place] and (not goods or (outfit == old_outfit and goods.cd_id == 0)) then return end
    Slots.Fill(zr.ui.UIItemNewSlot.Bind(cell), goods, true)
    shown[place] = goods
  end)
  show_locked_cell()
  Widgets.Text(window, "Room", Texts.Get("GOODS_CELLS", #carried, size))
end

function Bag.ctor(owner) window, shown = owner, {} end

function Bag.InitUI()
  Widgets.Closes(window)
  cells = Widgets.Copies(window, "Cell")
  locked = zr.ui.UINewLockCDSlot.Bind(Widgets.Find(window, "LockedCell"))
  locked:SetClickCallback(open_cell, nil)
end

function Bag.ResetUI()
  listener:Off()
  listener:On("CE_BAG_UPDATE", refresh)
  refresh()
end

function Bag.HideUI() listener:Off() end

Bag.Destroy = Bag.HideUI

return Bag
