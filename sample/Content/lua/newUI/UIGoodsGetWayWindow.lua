-- Where goods can be had. Its parameter is their type.

local Goods = require("Goods.Goods")
local Slots = require("Goods.Slots")
local Tables = require("System.Tables")
local Widgets = require("System.Widgets")

local window, buttons, systems
local Ways = {}

local function title_of(system)
  for _, row in ipairs(Tables.All("sys_config")) do
    if row.sys_id == system then return row.sys_title end
  end
  return ""
end

function Ways.ctor(owner) window = owner end

function Ways.InitUI()
  Widgets.Closes(window)
  buttons = Widgets.Copies(window, "Way", function(button, place)
    button:GetComponent("Button").Clicked:Add(function()
      Widgets.Close(window)
      zr.RouterManager.Instance:GenericGoToSysWindow(systems[place])
    end)
  end)
end

function Ways.ResetUI()
  local goods = Goods.Of(window.ShowParam[0])
  Slots.Fill(Slots.Get(window, "Slot"), goods, false)
  Widgets.Text(window, "Name", goods:Name())
  systems = {}
  for _, row in ipairs(Tables.All("data_getGoodsWay")) do
    if row.id == goods.type_idx then systems[#systems + 1] = row.sys_id end
  end
  buttons:Show(#systems, function(button, place)
    Widgets.Text(button.Transform, "Text", title_of(systems[place]))
  end)
end

return Ways
