-- A new level shows on the player's figure.

local Events = require("System.Events")

local LevelUp = {}

function LevelUp.Start()
  Events.Listener():On("CE_ACTOR_LEVEL_UPDATE", function()
    local player = zr.Game.Instance:GetLocalPlayer()
    if player then zr.ActorManager.Instance:StartRoutine(player:LoadLevelUpEffect()) end
  end)
end

return LevelUp
