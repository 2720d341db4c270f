-- Glides of the free camera around the player. Each must be ended: the player's next drag would end it as well, but until then no wall
-- would stop the camera.

local AT_LENS, HALFWAY = 1.5, 0.5 -- Least heights of the line of sight above the land.
local KEEP_DISTANCE = -1

local Glide = {}
local gliding, whose -- the camera, and who has it glide

-- The degrees from one direction to the other, from -180 to 180.
function Glide.Between(from, to) return (to - from + 180) % 360 - 180 end

-- Land may rise where the camera would stand.
function Glide.IsFree(camera, pitch, yaw)
  local from, away = camera:GetTargetPosWithOffset(), camera.RuntimeInputData.CurCameraFollowDis
  local up, back = math.sin(math.rad(pitch)) * away, math.cos(math.rad(pitch)) * away
  local x, z = -math.sin(math.rad(yaw)) * back, -math.cos(math.rad(yaw)) * back
  return from.Y + up > zr.PhysicsHelp.GetHeight(from.X + x, from.Z + z) + AT_LENS
    and from.Y + up / 2 > zr.PhysicsHelp.GetHeight(from.X + x / 2, from.Z + z / 2) + HALFWAY
end

-- Ends only the glide of the one who says so.
function Glide.End(who)
  if who ~= whose then return end
  if gliding and gliding:IsUsingAutoTrans() then gliding:ChangeState(E_CameraStateChangeEvent.E_CommonCtrl) end
  gliding, whose = nil, nil
end

-- who: such as "talk". Each frame turns the camera by the share ease of what is left. A glide keeps its aim, so another one must end first.
function Glide.To(who, camera, pitch, yaw, ease)
  Glide.End(whose)
  camera:SetAutoCtrlData(pitch, yaw % 360, KEEP_DISTANCE, ease)
  gliding, whose = camera, who
end

return Glide
