-- What every cut-scene's object needs: its skip button, and a player who does not walk off meanwhile.

local Widgets = require("System.Widgets")

local CutScene = {}

function CutScene.SetSceneObject(object)
  Widgets.OnClick(object, "SkipButton", function() zr.TimelineManager.Instance:StopAll(true) end)
end

-- A cut-scene with buttons keeps all input on; the manager switches it on again at the end.
function CutScene.HoldPlayer()
  zr.GameInput.Instance:EnableInput(false, false)
end

return CutScene
