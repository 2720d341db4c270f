-- The music of a fight, the player's steps, and the volume of effects.

local Events = require("System.Events")

local WorldSounds = {}

local STEP = "Assets/Res/Sound/sfx/step.ogg"

-- Units of one step; whoever comes further than a leap in one frame was put there.
local STRIDE, LEAP = 1.7, 2

local last_x, last_z
local walked = 0

function WorldSounds.Start()
  local listener = Events.Listener()

  -- The stored volume applies to blows and voices only once it has been set.
  listener:On("CE_FINISH_SWITCHSCENE", function()
    zr.AudioManager.Instance:InitListener()
    zr.AudioManager.Instance:SetSFXVolume(zr.GlobalSettings.Instance.SFXVolume)
  end)
  listener:On("CE_BATTLESTATUS_CHANGE", function(is_fighting)
    if is_fighting then zr.AudioManager.Instance:TransferMusic("fight") else zr.AudioManager.Instance:TransferOut() end
  end)
end

function WorldSounds.Update()
  local player = zr.Game.Instance:GetLocalPlayer()
  if not player or not player:IsWalking() then
    last_x, walked = nil, STRIDE / 2
    return
  end
  local place = player.Position
  local x, z = place.X, place.Z
  local way = last_x and math.sqrt((x - last_x) ^ 2 + (z - last_z) ^ 2) or 0
  last_x, last_z = x, z
  walked = walked + (way < LEAP and way or 0)
  if walked >= STRIDE then
    walked = walked - STRIDE
    zr.AudioManager.Instance:PlayBattleSFX(STEP, zr.SoundType.LocalPlayer)
  end
end

return WorldSounds
