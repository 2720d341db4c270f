-- How players look in lists.

local Tables = require("System.Tables")

local RoleLuaHelper = {}

-- The sprite of a head, which the window holds for as long as it lives.
function RoleLuaHelper.Portrait(window, vocation, gender)
  return window:LoadSprite(RoleLuaHelper_GetPlayerIconName(vocation, gender) or "")
end

-- Asked for by compiled code ----------------------------------------------------------------------------------------

-- The picture of a head; it does not change with the transfer.
function RoleLuaHelper_GetPlayerIconName(vocation, gender)
  for _, row in ipairs(Tables.All("vocation_info")) do
    if row.vocation == vocation and row.sex == gender then return row.head_image end
  end
end

return RoleLuaHelper
