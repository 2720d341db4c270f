-- The state of a field map.

local Field = {}

-- Who set out with travel boots in order to fight somewhere goes on fighting there.
function Field.OnWarReady()
  local scene = zr.SceneHelp.Instance
  if not scene.IsAutoFightingAfterSwitchInstance then return end
  scene.IsAutoFightingAfterSwitchInstance = false
  zr.InstanceManager.Instance.IsAutoFighting = true
end

return Field
