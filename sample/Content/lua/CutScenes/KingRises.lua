-- The cut-scene in which the King rises. It hides the main display, except for the two buttons that the film needs.

local CutScene = require("CutScenes.CutScene")
local Events = require("System.Events")

local KingRises = { SetSceneObject = CutScene.SetSceneObject, Start = CutScene.HoldPlayer }

function KingRises.OnEnable()
  zr.ui.wui.UIManager.Instance:TryCloseAllWindow()
  Events.Fire("CE_MAINMAP_SWITCH_ANIMATION", false)
  -- His room lies on a layer that cut-scenes hide with the actors.
  zr.Game.Instance.CameraControl:ShowLayer("Ground")
end

function KingRises.OnDisable()
  Events.Fire("CE_MAINMAP_SWITCH_ANIMATION", true)
  -- Hides that the film's King has gone a moment before the one to fight appears.
  CutScene.FadeIn()
end

return KingRises
