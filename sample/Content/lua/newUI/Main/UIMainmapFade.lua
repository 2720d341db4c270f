-- Covers the screen with a colour that fades away, when an event asks for it.

local Events = require("System.Events")

local window
local listener = Events.Listener()
local Fade = {}

local function cover(color)
  local veil = window:FindChild("ScreenFade")
  veil:SetActive(false)
  veil:GetComponent("ScreenFadeIn"):SetColor(color)
  veil:SetActive(true)
end

function Fade.ctor(part) window = part.Window end

function Fade.EnableBehaviour(on)
  listener:Off()
  if on then listener:On("CE_PLAY_SCREEN_FADE_IN", cover) end
end

function Fade.DestroyBehaviour() listener:Off() end

return Fade
