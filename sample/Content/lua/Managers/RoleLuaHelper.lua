-- The portraits of players, and the hair that they show.

local Tables = require("System.Tables")

local RoleLuaHelper = {}

local HAIR = 14 -- a kind of part in avatar_part

-- The hair among the parts of a brief; nil for none.
function RoleLuaHelper.HairIn(shows)
  for _, id in pairs(shows or {}) do
    local part = Tables.Row("avatar_part", id)
    if part and part.part == HAIR then return id end
  end
end

-- The hair of a player who is in sight.
function RoleLuaHelper.HairOf(player)
  local look = player.mAvatarCtrl and player.mAvatarCtrl:GetLatestAvatartProperty()
  return look and look.HairId
end

-- The sprite of a head, which the window holds for as long as it lives.
function RoleLuaHelper.Portrait(window, vocation, gender, hair)
  return window:LoadSprite(RoleLuaHelper_GetPlayerIconName(vocation, gender, 0, hair) or "")
end

-- Functions that compiled code calls --------------------------------------------------------------------------------

-- The picture of a head, with the hair that the player has chosen. It stays the same through all class transfers.
function RoleLuaHelper_GetPlayerIconName(vocation, gender, _, hair)
  for _, row in ipairs(Tables.All("vocation_info")) do
    if row.vocation == vocation and row.sex == gender then
      local part = Tables.Row("avatar_part", hair or 0)
      return part and row.head_image:gsub("Heads", "Portraits") .. "@" .. part.path:match("[^/]+$") or row.head_image
    end
  end
end

return RoleLuaHelper
