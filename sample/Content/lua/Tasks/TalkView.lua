-- Lets the player see whom he talks to: he gets off his mount and turns to the other, and where one of them is hidden, the free camera
-- glides to a side. It also glides to what a line speaks of.

local Events = require("System.Events")
local Glide = require("System.Glide")
local Widgets = require("System.Widgets")

local GET_DOWN = 0
local LONGEST_WAIT = 2       -- Seconds that a rider has to get off.
local TURN = 0.2             -- Seconds
local LEAST = 25             -- Degrees between the view and the way to the other, below which one hides the other.
local MOST = 130             -- And above which he hides the player.
local SHEET = 0.26           -- Share of the screen's height below the top of the talk's sheet.
local KNEES = 0.5
local INWARDS = 25           -- A glide ends this many degrees within the limits.
local EASE = 0.07            -- Each frame turns the camera by this share of what is left.
local FAR_PITCH = 10         -- So low that even a tower far away is seen to its top.
local BESIDE = { 20, 30, 42, -20, -30, -42 }  -- Degrees from the player, in the middle, to what is seen beside him; the best first.

local TalkView = {}
local talk -- its window
local dismount = Events.Listener()

local function direction(from, to) return math.deg(math.atan(to.Position.X - from.Position.X, to.Position.Z - from.Position.Z)) end

-- The most degrees between the view and the way to the other at which he is seen above the sheet. One who stands lower, or near the
-- camera, is hidden sooner.
local function most_aside(camera, pitch, player, other)
  local from, away = camera:GetTargetPosWithOffset(), camera.RuntimeInputData.CurCameraFollowDis
  local x, z, up = other.Position.X - player.Position.X, other.Position.Z - player.Position.Z, other.Position.Y + KNEES - from.Y
  local sin, cos = math.sin(math.rad(pitch)), math.cos(math.rad(pitch))
  local lowest = -math.tan(math.rad(camera:GetCurCameraFOV() / 2)) * (1 - 2 * SHEET)
  for aside = MOST, LEAST + 2 * INWARDS, -5 do
    local ahead = math.sqrt(x * x + z * z) * math.cos(math.rad(aside))
    if ahead * sin + up * cos > lowest * (away + ahead * cos - up * sin) then return aside end
  end
  return LEAST + 2 * INWARDS
end

local function show_both(camera, player, other)
  local view, towards = camera:GetCameraLocalEulerAngles(), direction(player, other)
  local turn, most = Glide.Between(view.Y, towards), most_aside(camera, view.X, player, other)
  local aside = math.abs(turn)
  if aside >= LEAST and aside <= most then return end

  local wanted = aside < LEAST and LEAST + INWARDS or most - INWARDS
  for _, side in ipairs(turn < 0 and { -1, 1 } or { 1, -1 }) do
    local yaw = towards - side * wanted
    if Glide.IsFree(camera, view.X, yaw) then return Glide.To("talk", camera, view.X, yaw, EASE) end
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

local function face(player, other)
  local way = Hearth.Quaternion.CreateFromAxisAngle(Hearth.Vector3.UnitY, math.rad(direction(player, other)))
  zr.ui.wui.TweenRotation.Begin(player.sceneObject, TURN, way).quaternionLerp = true
end

-- speak fills the window's sheet, which a rider does not see before he has got off.
function TalkView.Begin(window, other, speak)
  dismount:Off()
  talk = window
  local player, camera = zr.Game.Instance:GetLocalPlayer(), Camera3DControl.Instance
  if not player or not other then return speak() end
  FadingCover.Speaker = other.Trans
  if camera and camera.Enabled then show_both(camera, player, other) end
  on_foot(window, player.mRideCtrl, function()
    face(player, other)
    speak()
  end)
end

-- Turns the camera to a person or thing of the level that is spoken of, with the two who talk before it.
function TalkView.LookAt(other, node)
  local player, camera, sight = zr.Game.Instance:GetLocalPlayer(), Camera3DControl.Instance, zr.NpcManager.Instance:GetNpcByNpcId(node)
  if not (player and other and sight and camera and camera.Enabled) then return end
  for _, beside in ipairs(BESIDE) do
    local yaw = direction(player, sight) - beside
    local aside = math.abs(Glide.Between(yaw, direction(player, other)))
    if aside >= LEAST and aside <= 180 - LEAST and Glide.IsFree(camera, FAR_PITCH, yaw) then
      return Glide.To("talk", camera, FAR_PITCH, yaw, EASE)
    end
  end
end

function TalkView.End(window)
  -- A closed window ends its talk again when it is destroyed, perhaps during the next one.
  if window ~= talk then return end
  dismount:Off()
  show_sheet(window, true)
  talk = nil
  Glide.End("talk")
  FadingCover.Speaker = nil
end

return TalkView
