-- Covers the screen with a colour that fades away, when an event asks for it.

local Events = require("System.Events")

-- Shares of the colour that go with each frame. A slow computer gets fewer frames, but enough to load what the colour hides.
local LEAST, MOST = 0.025, 0.066
local PER_SECOND = 0.75

local window
local listener, frames = Events.Listener(), Events.Listener()
local Fade = {}

local function cover(color)
  local veil = window:FindChild("ScreenFade")
  local fade = veil:GetComponent("ScreenFadeIn")
  veil:SetActive(false)
  fade:SetColor(color)
  veil:SetActive(true)
  frames:Off()
  frames:EachFrame(function(seconds)
    fade.speed = math.min(math.max(seconds * PER_SECOND, LEAST), MOST)
    if not veil.ActiveSelf then frames:Off() end
  end)
end

function Fade.ctor(part) window = part.Window end

function Fade.EnableBehaviour(on)
  listener:Off()
  frames:Off()
  if on then listener:On("CE_PLAY_SCREEN_FADE_IN", cover) end
end

function Fade.DestroyBehaviour()
  listener:Off()
  frames:Off()
end

return Fade
