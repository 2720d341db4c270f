-- The local player's fall and his way back. The game revives all other units by itself.

local Events = require("System.Events")
local Server = require("System.Server")

local WINDOW = "UIReliveWindow"
local INK = "#2C2A35"

local UIManager = zr.ui.wui.UIManager

local Revival = {}

local function close() UIManager.Instance:CloseWindow(WINDOW) end

-- The player gets up somewhere else, so his walk and his talk end here.
local function fall()
  zr.TargetPathManager.Instance:StopPlayerAndReset(false, false)
  zr.DialogManager.Instance:SkipDialog()
  UIManager.Instance:CloseSysWindow(zr.NpcHelper.WindowName)
  UIManager.Instance:ShowWindow(WINDOW)
end

local function revive(message)
  local player = zr.Game.Instance:GetLocalPlayer()
  if player and player.UID.obj_idx == message.id then
    player:Relive()
    close()
    -- Where he gets up, a large map has yet to load its parts.
    Events.Fire("CE_PLAY_SCREEN_FADE_IN", INK)
  end
end

function Revival.Start()
  local listener = Events.Listener()
  listener:On("CE_LOCAL_PLAYER_NWAR_DEAD", fall)
  listener:On("CE_LOCAL_PLAYER_NWAR_REVIVE", close)
  Server.On("S2CNwarUnitRevive", revive)
end

return Revival
