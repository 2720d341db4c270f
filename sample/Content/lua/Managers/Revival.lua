-- The local player's fall and his way back. The game revives all other units by itself.

local Server = require("System.Server")

local WINDOW = "UIReliveWindow"

local UIManager = zr.ui.wui.UIManager

local Revival = {}

local function close() UIManager.Instance:CloseWindow(WINDOW) end

local function revive(message)
  local player = zr.Game.Instance:GetLocalPlayer()
  if player and player.UID.obj_idx == message.id then
    player:Relive()
    close()
  end
end

function Revival.Start()
  ClientEventMgr.Instance:SubscribeClientEvent(zr.ClientEvent.CE_LOCAL_PLAYER_NWAR_DEAD, function() UIManager.Instance:ShowWindow(WINDOW) end)
  ClientEventMgr.Instance:SubscribeClientEvent(zr.ClientEvent.CE_LOCAL_PLAYER_NWAR_REVIVE, close)
  Server.On("S2CNwarUnitRevive", revive)
end

return Revival
