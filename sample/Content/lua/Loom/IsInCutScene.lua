-- A condition of level graphs: a cut-scene plays or loads.

local IsInCutScene = class()

function IsInCutScene:Check()
  return zr.TimelineManager.Instance:IsPlaying() and 1 or 0
end

return IsInCutScene
