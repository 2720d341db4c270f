-- The state of a dungeon. Its row says whether auto-fight begins with it and ends with it.

local Dungeon = {}

local row

function Dungeon.Enter()
  row = zr.InstanceManager.Instance.InstanceInfo
end

function Dungeon.OnWarReady()
  if row.mIsAutoFight then zr.InstanceManager.Instance.IsAutoFighting = true end
end

-- After a short break of the connection the same instance begins again, and the fight goes on.
function Dungeon.Exit()
  local is_left = zr.SceneHelp.Instance.CurSceneID ~= row.mId
  if is_left and row.mIsEndAutoFight then zr.InstanceManager.Instance.IsAutoFighting = false end
end

return Dungeon
