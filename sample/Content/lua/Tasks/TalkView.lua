-- Lets the player see whom he talks to: he gets off his mount, and where one hides the other, the free camera glides to a side.

local Events = require("System.Events")
local Widgets = require("System.Widgets")

local GET_DOWN = 0
local LONGEST_WAIT = 2       -- Seconds that a rider has to get off.
local LEAST, MOST = 25, 130  -- Degrees between the view and the way to the other, within which both are seen.
local INWARDS = 25           -- A glide ends this many degrees within the two limits.
local AT_LENS, HALFWAY = 1.5, 0.5  -- Least heights of the line of sight above the land.
local EASE = 0.07            -- Each frame turns the camera by this share of what is left.
local KEEP_DISTANCE = -1

local TalkView = {}
local talk, gliding  -- The window of the talk, and the camera while it glides.
local dismount = Events.Listener()

local function between(from, to) return (to - from + 180) % 360 - 180 end

-- Land may rise where the camera would stand.
local function is_free(camera, pitch, yaw)
  local from, away = camera:GetTargetPosWithOffset(), camera.RuntimeInputData.CurCameraFollowDis
  local up, back = math.sin(math.rad(pitch)) * away, math.cos(math.rad(pitch)) * away
  local x, z = -math.sin(math.rad(yaw)) * back, -math.cos(math.rad(yaw)) * back
  return from.Y + up > zr.PhysicsHelp.GetHeight(from.X + x, from.Z + z) + AT_LENS
    and from.Y + up / 2 > zr.PhysicsHelp.GetHeight(from.X + x / 2, from.Z + z / 2) + HALFWAY
end

local function glide(camera, player, other)
  local view, from, to = camera:GetCameraLocalEulerAngles(), player.Position, other.Position
  local towards = math.deg(math.atan(to.X - from.X, to.Z - from.Z))
  local turn = between(view.Y, towards)
  local aside = math.abs(turn)
  if aside >= LEAST and aside <= MOST then return end

  local wanted = aside < LEAST and LEAST + INWARDS or MOST - INWARDS
  for _, side in ipairs(turn < 0 and { -1, 1 } or { 1, -1 }) do
    local yaw = towards - side * wanted
    if is_free(camera, view.X, yaw) then
      camera:SetAutoCtrlData(view.X, yaw % 360, KEEP_DISTANCE, EASE)
      gliding = camera
      return
    end
  end
end

local function show_sheet(window, is_shown)
  window:FindChild("Panel"):SetActive(is_shown)
  Widgets.Get(window, "Anywhere", "Button").Interactable = is_shown
end

local function on_foot(window, ride, speak)
  if ride and ride.IsPlayerRiding then zr.LocalPlayerManager.Instance:MountOperate(GET_DOWN) end
  if not ride or ride:IsInUnRideAndResLoaded() then return speak() end

  local left = LONGEST_WAIT
  show_sheet(window, false)
  dismount:EachFrame(function(seconds)
    left = left - seconds
    if left > 0 and not ride:IsInUnRideAndResLoaded() then return end
    dismount:Off()
    show_sheet(window, true)
    speak()
  end)
end

-- speak fills the window's sheet, which a rider does not see before he has got off.
function TalkView.Begin(window, other, speak)
  dismount:Off()
  talk = window
  local player, camera = zr.Game.Instance:GetLocalPlayer(), Camera3DControl.Instance
  if not player or not other then return speak() end
  FadingCover.Speaker = other.Trans
  if camera and camera.Enabled then glide(camera, player, other) end
  on_foot(window, player.mRideCtrl, speak)
end

-- The player's next drag would end the glide as well, but until then no wall would stop the camera.
function TalkView.End(window)
  -- A closed window ends its talk again when it is destroyed, perhaps during the next one.
  if window ~= talk then return end
  dismount:Off()
  show_sheet(window, true)
  talk = nil
  if gliding and gliding:IsUsingAutoTrans() then gliding:ChangeState(E_CameraStateChangeEvent.E_CommonCtrl) end
  gliding, FadingCover.Speaker = nil, nil
end

return TalkView
