-- Fights between players: the server confirms the mode of the local player.

local Server = require("System.Server")

local PlayerKill = {}

function PlayerKill.Start()
  Server.On("S2CPlayerPkMode", function(message) zr.PKModeManagerEx.Instance:UpdatePkMode(message.mode) end)
end

function PlayerKill.Reset()
  zr.PKModeManagerEx.Instance:Reset()
end

return PlayerKill
