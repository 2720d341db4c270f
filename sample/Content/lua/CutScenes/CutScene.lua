-- What the scripts of cut-scenes share: the skip button, a player who does not walk off meanwhile, and a map that returns slowly.

local Events = require("System.Events")
local Widgets = require("System.Widgets")

local INK = "#2C2A35"

local CutScene = {}

function CutScene.SetSceneObject(object)
  Widgets.OnClick(object, "SkipButton", function() zr.TimelineManager.Instance:StopAll(true) end)
end

-- Stops the player's input, which a cut-scene with buttons would leave on. The manager switches it on again at the end.
function CutScene.HoldPlayer()
  zr.GameInput.Instance:EnableInput(false, false)
end

-- Brings the map back out of the dark. At once, it would dazzle after a dark film.
function CutScene.FadeIn()
  Events.Fire("CE_PLAY_SCREEN_FADE_IN", INK)
end

return CutScene
