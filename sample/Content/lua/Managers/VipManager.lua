-- The player's VIP level and what it allows.

local Server = require("System.Server")

local VipManager = {}

-- From this level on boots cost nothing and guild tasks run by themselves.
local COMFORT_LEVEL = 4

local vip = { lv = 0, is_open = 0 }

function VipManager.Start()
  Server.On("S2CPlayerVip", function(message) vip = message end)
end

function VipManager.Reset()
  vip = { lv = 0, is_open = 0 }
end

-- 0 while the rights are not in force.
function VipManager.Level()
  return vip.is_open ~= 0 and vip.lv or 0
end

-- Functions that compiled code calls --------------------------------------------------------------------------------

function VipManager_GetValidLevel() return VipManager.Level() end

function VipManager_GetIsAutoRunGuildTask() return VipManager.Level() >= COMFORT_LEVEL end

function VipManager_GetIsFlyFree() return VipManager.Level() >= COMFORT_LEVEL end

return VipManager
