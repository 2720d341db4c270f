-- Fights between players: applies the kill mode that the server confirms, warns the player of attackers,
-- and colours his name if he has attacked a peaceful player.

local Events = require("System.Events")
local Server = require("System.Server")

local PlayerKill = {}

function PlayerKill.Start()
  Server.On("S2CPlayerPkMode", function(message) zr.PKModeManagerEx.Instance:UpdatePkMode(message.mode) end)
  Events.Listener():On("CE_LOCAL_PLAYER_ADD_ENEMY", function(id)
    local attacker = zr.ActorManager.Instance:GetActor(id)
    if attacker then zr.PKModeManagerEx.Instance:TryShowHostileAttackTips(true, id.obj_idx, attacker.UserName) end
  end)
  Events.Listener():On("CE_LOCALPLAYER_AOI_INFO_CHANGE", function()
    zr.PKModeManagerEx.Instance.LocalPlayerNameColor = zr.Game.Instance:GetLocalPlayer().NameColor
  end)
end

function PlayerKill.Reset()
  zr.PKModeManagerEx.Instance:Reset()
end

return PlayerKill
