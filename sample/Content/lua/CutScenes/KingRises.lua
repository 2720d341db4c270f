-- The King rises. The main display stays for the sake of its two buttons, and all else of it steps aside.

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
end

return KingRises
