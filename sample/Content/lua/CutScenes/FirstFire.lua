-- The first fire burns at dusk, but in the village it is morning. So the village's sun and fog come back only when the film is over.

local CutScene = require("CutScenes.CutScene")

local FirstFire = { SetSceneObject = CutScene.SetSceneObject, Start = CutScene.HoldPlayer }

local sun

function FirstFire.OnEnable()
  sun = Hearth.SceneObject.Find("Sun")
  if not IsNull(sun) then sun:SetActive(false) end
end

function FirstFire.OnDisable()
  if not IsNull(sun) then sun:SetActive(true) end
  local fog = Hearth.SceneObject.Find("FogTransition")
  if not IsNull(fog) then fog:GetComponent("FogTransition").Enabled = true end
  CutScene.FadeIn()
end

return FirstFire
