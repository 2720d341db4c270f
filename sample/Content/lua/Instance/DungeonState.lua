-- The state of a dungeon. Its row says whether auto-fight begins with it and ends with it.

local Dungeon = {}

local row

function Dungeon.Enter()
  row = zr.InstanceManager.Instance.InstanceInfo
end

function Dungeon.OnWarReady()
  if row.mIsAutoFight then zr.InstanceManager.Instance.IsAutoFighting = true end
end

function Dungeon.Exit()
  if row.mIsEndAutoFight then zr.InstanceManager.Instance.IsAutoFighting = false end
end

return Dungeon
