-- Lights the dot of the bag while it holds something better than what the player wears.

local Events = require("System.Events")
local ItemMgr = require("Managers.ItemMgr")

local RED_POINT = 3701

local BetterEquipment = {}
local is_outdated = false

local function is_better(goods) return goods.place > 0 and goods:CanUse_2() and goods:Gain(ItemMgr.Worn(goods.place)) > 0 end

local function has_better()
  for _, goods in ipairs(ItemMgr.List(zr.GameConst.BAG_TYPE_NORMAL)) do
    if is_better(goods) then return true end
  end
  return false
end

function BetterEquipment.Start()
  Events.Listener():OnAny({ "CE_BAG_UPDATE", "CE_ACTOR_LEVEL_UPDATE" }, function() is_outdated = true end)
end

-- One message often brings several changes.
function BetterEquipment.Update()
  if not is_outdated then return end
  is_outdated = false
  zr.RedPointDataMgr.Instance:EnableRedPoint(RED_POINT, has_better())
end

return BetterEquipment
