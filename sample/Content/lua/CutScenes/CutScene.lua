-- What the scripts of cut-scenes share: the skip button, holding the player, and fading the map in.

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

-- Brings the map back slowly, since it would dazzle after a dark film.
function CutScene.FadeIn()
  Events.Fire("CE_PLAY_SCREEN_FADE_IN", INK)
end

return CutScene
