-- The one wedding of this world, which is only rehearsed: its couple and its fireworks.

local Server = require("System.Server")

local WeddingMgr = {}

local FIREWORK = 3131
local WARDEN, SHARD = 1, 3
local MAN, WOMAN = 1, 2

function WeddingMgr.Start()
  Server.On("S2CDungeonWeddingFirework", function(message) zr.MarryFireworkManager.Instance:Ignite(message.uuid, message.gid) end)
end

function WeddingMgr.LightFirework() Server.SendToMap("C2SDungeonWeddingFirework", { gid = FIREWORK }) end

-- Functions that compiled code calls --------------------------------------------------------------------------------

function WeddingMgr_GetCoupleJobs() return WARDEN, SHARD end

function WeddingMgr_GetCoupleGender() return MAN, WOMAN end

return WeddingMgr
