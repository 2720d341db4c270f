-- What the scripts of cut-scenes share: the skip button, and a player who does not walk off meanwhile.

local Widgets = require("System.Widgets")

local CutScene = {}

function CutScene.SetSceneObject(object)
  Widgets.OnClick(object, "SkipButton", function() zr.TimelineManager.Instance:StopAll(true) end)
end

-- Stops the player's input, which a cut-scene with buttons would leave on. The manager switches it on again at the end.
function CutScene.HoldPlayer()
  zr.GameInput.Instance:EnableInput(false, false)
end

return CutScene
