-- Asks the server for what compiled code waits for but does not ask for itself.

local Server = require("System.Server")

local PlayerInfo = {}

function PlayerInfo.Start()
  ClientEventMgr.Instance:SubscribeClientEvent(zr.ClientEvent.CE_ALL_SYSTEM_INITED, function()
    Server.Send("C2SPlayerSysOpenInfo")
    Server.Send("C2SPlayerGuideInfo")
  end)
end

return PlayerInfo
