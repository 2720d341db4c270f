-- A condition of level graphs: the player is on his way to a place further on, and has not come for what is here.

-- Units from where he is to the end of his way, beyond which he only passes.
local FAR = 2.5

local IsPassingBy = class()

function IsPassingBy:Check()
  local player = zr.Game.Instance:GetLocalPlayer()
  if not player or not player:IsWalking() or player.WalkMode ~= zr.ActorMachine.EWalkMode.EWM_Dst then return 0 end
  local corners, place = player.DestList, player.Position
  if corners.size == 0 then return 0 end
  local goal = corners.buffer[corners.size - 1]
  return (goal.X - place.X) ^ 2 + (goal.Z - place.Z) ^ 2 > FAR ^ 2 and 1 or 0
end

return IsPassingBy
