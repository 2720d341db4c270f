-- Class transfers: the steps by which a vocation grows.

local Server = require("System.Server")
local Tables = require("System.Tables")

local TransferMgr = {}

local level = 0

function TransferMgr.Start()
  Server.On("S2CPlayerTransfer", function(message) level = message.transfer end)
end

function TransferMgr.Reset()
  level = 0
end

-- Functions that compiled code calls --------------------------------------------------------------------------------

function TransferMgr_GetTransferLevel() return level end

-- Vocations keep their names through all transfers.
function TransferMgr_GetVocationName(vocation)
  for _, row in ipairs(Tables.All("vocation_info")) do
    if row.vocation == vocation then return row.name end
  end
end

-- No show follows a transfer in this world, so none is ever waited for.
function TransferMgr_HasFinishShowTransferSuc() return true end

return TransferMgr
