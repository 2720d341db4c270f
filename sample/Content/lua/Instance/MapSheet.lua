-- The current map as its two views show it: the picture of the ground, and the points of its level.

local Texts = require("System.Texts")

local MapSheet = class()

local Kind = MiniMapPointType
local SPRITES = {
  [Kind.Npc] = "Npc", [Kind.Transfer] = "Transfer", [Kind.Monster] = "Monster", [Kind.EliteMonster] = "EliteMonster", [Kind.Boss] = "Boss",
}

-- Type of the tags within which players fight each other.
local FIGHTING_GROUND = "pk_pos"

-- Whom the story has sent away is still in the level's file.
local function is_gone(info) return info.PointType == Kind.Npc and zr.NpcHelper.RemovedNpc(info.Id) end

local function points_of(instance)
  local points = {}
  local lists = { MiniMapHelp.GetInstanceAllNpc(instance), MiniMapHelp.GetInstanceAllTrasnspot(instance), MiniMapHelp.GetInstanceAllNormalMonster(instance) }
  for _, list in ipairs(lists) do
    for _, info in pairs(list) do
      if not is_gone(info) then
        points[#points + 1] = { info = info, x = info.Position.X, z = info.Position.Z, sprite = "Main@Marks@" .. SPRITES[info.PointType] }
      end
    end
  end
  for _, place in pairs(zr.Dungeon.LevelObjectHelper.GetTagPositionsByType(FIGHTING_GROUND)) do
    local info = { PointType = Kind.None, Name = Texts.Get("MAP_POINT_RING"), Level = 0, Position = place }
    points[#points + 1] = { info = info, x = place.X, z = place.Z, sprite = "Main@Marks@Ring" }
  end
  return points
end

-- The sheet of the current map, or nil if it has none. The picture appears on the raw image once it is loaded.
-- The sheet's x and z are the map's lowest corner.
function MapSheet.Open(image)
  local info, instance = zr.SceneHelp.Instance.MapInfo, zr.SceneHelp.Instance.CurSceneID
  image.Enabled = false
  if not info or info.mMiniMapName == "" or instance == 0 then return nil end

  local sheet = MapSheet.New()
  sheet.instance, sheet.points = instance, points_of(instance)
  sheet.x, sheet.z, sheet.width, sheet.height = info.mMinPos.X, info.mMinPos.Y, info.mMiniMapWidth, info.mMiniMapHeight
  KilnEngine.ResourceLoader.Instance:LoadAssetAsync(("Assets/Res/L_UI/Textures/Maps/%s.png"):format(info.mMiniMapName), function(loaded)
    if sheet.is_closed or not loaded.asset then return loaded:destroy() end
    sheet.picture = loaded
    image.Texture = loaded.asset
    image.Enabled = true
  end)
  return sheet
end

-- Finds the points again, since tasks send people away.
function MapSheet:Refresh() self.points = points_of(self.instance) end

function MapSheet:Close()
  if self.picture then self.picture:destroy() end
  self.picture, self.is_closed = nil, true
end

-- The player's x and z, and his turn in degrees from north; nothing while he has no figure.
function MapSheet.Player()
  local player = zr.Game.Instance:GetLocalPlayer()
  local body = player and player.Trans
  if IsNull(body) then return end
  local place = body.Position
  return place.X, place.Z, body.EulerAngles.Y
end

return MapSheet
