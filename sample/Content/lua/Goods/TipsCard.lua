-- The card about one item of goods; each of the two tips windows has one.

local Goods = require("Goods.Goods")
local ItemMgr = require("Managers.ItemMgr")
local Slots = require("Goods.Slots")
local Texts = require("System.Texts")
local Widgets = require("System.Widgets")

local Equip = zr.Equip.EquipHelper
local DRINK, ORNAMENT = 1, 7

local function warning(line) return "<color=#7A3B55>" .. line .. "</color>" end

local function needs(goods)
  local lines = { Texts.Get("GOODS_QUALITY", zr.GoodsHelper.GetGoodsColorName(goods.color_type)) }
  if goods.place > 0 then lines[1] = lines[1] .. " · " .. Texts.Get("GOODS_SCORE", goods:Score()) end
  if not goods:FitsVocation() then
    lines[2] = warning(Texts.Get("GOODS_OTHER_VOCATION"))
  elseif not goods:FitsLevel() then
    lines[2] = warning(Texts.Get("GOODS_NEED_LEVEL", goods.row.need_lv))
  end
  return table.concat(lines, "\n")
end

local function story(goods)
  if goods.place == 0 then return goods.row.desc or "" end
  local lines = {}
  for _, line in pairs(Equip.GetEquipCustomBaseDes(goods:BaseAttributes())) do lines[#lines + 1] = "<b>" .. line .. "</b>" end
  local legends = Equip.GetLegendAttrStr(goods:LegendAttributes())
  if legends ~= "" then lines[#lines + 1] = legends end
  return table.concat(lines, "\n") .. "\n\n" .. goods.row.desc
end

-- Closes the bag, too, since it would hide what has changed.
local function show_or_hide(goods)
  ItemMgr.Use(goods)
  zr.ui.wui.UIManager.Instance:CloseSysWindow("UIBagWindow")
end

-- The text of the button and what it does; nothing for goods that are only looked at.
local function action(goods)
  if not goods.record then return end
  if goods.bag_type == Goods.WORN then return "GOODS_TAKE_OFF", ItemMgr.Move end
  if goods.place > 0 then return "GOODS_PUT_ON", ItemMgr.Move end
  if goods.sub_type == DRINK then return "GOODS_USE", ItemMgr.Use end
  if goods.sub_type == ORNAMENT then return "GOODS_SHOW_OR_HIDE", show_or_hide end
end

return function()
  local window, goods
  local Card = {}

  local function close() Widgets.Close(window) end

  function Card.ctor(owner) window = owner end

  function Card.InitUI()
    Widgets.OnClick(window, "Veil", close)
    Widgets.OnClick(window, "ActButton", function()
      local _, act = action(goods)
      act(goods)
      close()
    end)
  end

  function Card.ResetUI()
    goods = window.ShowParam[0]
    Slots.Fill(Slots.Get(window, "Slot"), goods, false)
    Widgets.Text(window, "Name", goods:Name())
    Widgets.Text(window, "Needs", needs(goods))
    Widgets.Text(window, "Story", story(goods))
    local key = action(goods)
    Widgets.Find(window, "ActButton"):SetActive(key ~= nil)
    if key then Widgets.Const(window, "ActButton", key) end
  end

  return Card
end
