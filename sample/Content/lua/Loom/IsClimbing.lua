-- A condition of level graphs: the player is on a ladder or a wall.

local IsClimbing = class()

function IsClimbing:Check()
  local player = zr.Game.Instance:GetLocalPlayer()
  return player and player.ActorMachine.IsClimbing and 1 or 0
end

return IsClimbing
