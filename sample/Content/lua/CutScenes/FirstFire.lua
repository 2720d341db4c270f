-- The first fire burns at dusk, and it is morning in the village: its sun and its fog wait until the end, or the skipping.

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
end

return FirstFire
