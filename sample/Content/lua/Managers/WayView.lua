-- Turns the free camera behind a player who is led towards it, so that he sees where he runs.

local Events = require("System.Events")
local Glide = require("System.Glide")

local BLIND, SEEING = 100, 12 -- Degrees between the view and the way: from where the camera turns, and where it stops.
local PATIENCE = 0.4          -- Seconds, since a way may bend for a moment.
local EASE = 0.07

local WayView = {}
local walk = Events.Listener()
local aim         -- the direction to which the camera glides
local left_at     -- the direction in which it was left
local blind = 0   -- for how long he has not seen his way

local function end_glide()
  Glide.End("way")
  aim, left_at, blind = nil, nil, 0
end

local function look(seconds)
  local player, camera = zr.Game.Instance:GetLocalPlayer(), Camera3DControl.Instance
  if not (player and player.Trans and camera and camera.Enabled) then return end

  local view, way = camera:GetCameraLocalEulerAngles(), player.Trans.EulerAngles.Y
  if aim and camera:IsUsingAutoTrans() then
    if math.abs(Glide.Between(view.Y, aim)) < SEEING then end_glide() end
    return
  end

  -- Whoever turns the camera himself looks at something, and keeps his view until the end of the way.
  local yaw = camera.RuntimeInputData.CurCameraAngle_Y
  if aim or left_at and left_at ~= yaw then return walk:Off() end

  left_at = yaw
  blind = math.abs(Glide.Between(view.Y, way)) > BLIND and blind + seconds or 0
  if blind < PATIENCE or not Glide.IsFree(camera, view.X, way) then return end
  aim = way
  Glide.To("way", camera, view.X, way, EASE)
end

function WayView.Start()
  Events.Listener():On("TASK_NAVIGATION_ACTIVE", function(is_led)
    walk:Off()
    end_glide()
    if is_led then walk:EachFrame(look) end
  end)
end

return WayView
