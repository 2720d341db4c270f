-- The map on which the player stands. A tap on the ground, on a point or on its name leads him there, and a tap on a line takes him to it.

local Events = require("System.Events")
local Lines = require("Instance.Lines")
local MapSheet = require("Instance.MapSheet")
local Texts = require("System.Texts")
local Widgets = require("System.Widgets")

local Kind = MiniMapPointType
local WORLD_MAP = zr.GameConst.SYS_OPEN_WORLD_MAP

-- The longer side of the picture.
local SIDE = 552

-- World units round a tap in which ground is looked for.
local SEARCH = 60

-- Distance from a point at which a player stops, in world units, and the angle between the places of players with successive ids.
local ASIDE, APART = 2, math.rad(137.5)

local window, listener, ground, heading, marks, entries, lines
local sheet, listed, scale
local Map = {}

local function on_sheet(x, z)
  return Hearth.Vector2((x - sheet.x - sheet.width / 2) * scale, (z - sheet.z - sheet.height / 2) * scale)
end

local function caption(info)
  if info.PointType == Kind.Transfer then return Texts.Get("MAP_POINT_TRANSFER") end
  if info.Level == 0 then return info.Name end
  return ("%s\n<size=14>%s</size>"):format(info.Name, zr.ActorUtils.Instance:GetLevelStr(info.Level))
end

-- Of several points with the same name, only the first is listed.
local function to_list(points)
  local list, has = {}, {}
  for _, point in ipairs(points) do
    local info = point.info
    local is_beast = info.PointType == Kind.Monster or info.PointType == Kind.EliteMonster
    if (info.ListNeedShow or not is_beast) and not has[info.Name] then
      list[#list + 1], has[info.Name] = point, true
    end
  end
  return list
end

local function close() Widgets.CloseSystem(window) end

-- A tap beside the walkable ground leads to the nearest point on it.
local function go_to_tapped(screen_point)
  local _, tapped = ground.Transform.Rect:ScreenToLocal(screen_point, window.mUIObject:GetComponent("Canvas").Camera)
  local place = zr.PhysicsHelp.GetPosition(sheet.x + sheet.width / 2 + tapped.X / scale, sheet.z + sheet.height / 2 + tapped.Y / scale)
  close()
  zr.TargetPathManager.Instance:GoToConstPosition(InstanceHelper.ClampInWalkableRange(place, SEARCH))
end

-- Each player has a side of his own, so that friends who choose the same point do not end up inside each other.
local function own_side_of(place)
  local turn = APART * zr.Game.Instance.LocalPlayerID.obj_idx
  local aside = Hearth.Vector3(place.X + ASIDE * math.sin(turn), place.Y, place.Z + ASIDE * math.cos(turn))
  return InstanceHelper.ClampInWalkableRange(aside, place, ASIDE)
end

local function go_to(point)
  local info = point.info
  close()
  if info.PointType == Kind.Npc then
    zr.TargetPathManager.Instance:GoToNpcPos(info.MapId, info.Id, nil, 0)
  else
    local is_way_out = info.PointType == Kind.Transfer
    zr.TargetPathManager.Instance:GoToConstPosition(is_way_out and info.Position or own_side_of(info.Position))
  end
end

local function follow_player()
  local x, z, turn = MapSheet.Player()
  if not x then return end
  heading.Rect.AnchoredPosition = on_sheet(x, z)
  heading.LocalEulerAngles = Hearth.Vector3(0, 0, -turn)
end

local function fill_mark(mark, place)
  local point = sheet.points[place]
  mark:GetComponent("Image").Sprite = window:LoadSprite(point.sprite)
  mark.Transform.Rect.AnchoredPosition = on_sheet(point.x, point.z)
end

local function fill_entry(entry, place)
  Widgets.Get(entry, "Icon", "Image").Sprite = window:LoadSprite(listed[place].sprite)
  Widgets.Text(entry, "Text", caption(listed[place].info))
end

function Map.ctor(owner)
  window = owner
  listener = Events.Listener()
end

function Map.InitUI()
  Widgets.Closes(window)
  Widgets.OnClick(window, "WorldMapButton", function() zr.RouterManager.Instance:GenericGoToSysWindow(WORLD_MAP) end)
  ground = Widgets.Get(window, "Ground", "RawImage")
  heading = Widgets.Find(window, "Heading").Transform
  marks = Widgets.Copies(window, "Mark", function(mark, place)
    mark:GetComponent("Button").Clicked:Add(function() go_to(sheet.points[place]) end)
  end)
  entries = Widgets.Copies(window, "Entry", function(entry, place)
    entry:GetComponent("Button").Clicked:Add(function() go_to(listed[place]) end)
  end)
  lines = Widgets.Copies(window, "MapLine", function(line, place)
    line:GetComponent("Button").Clicked:Add(function()
      close()
      Lines.ChangeTo(place)
    end)
  end)
end

function Map.ResetUI()
  Map.HideUI()
  sheet = MapSheet.Open(ground)
  local points = sheet and sheet.points or {}
  listed = to_list(points)
  heading.SceneObject:SetActive(sheet ~= nil)
  Widgets.Text(window, "Title", InstanceHelper.GetInstanceName(zr.SceneHelp.Instance.CurSceneID))
  if sheet then
    scale = SIDE / math.max(sheet.width, sheet.height)
    ground.Transform.Rect.SizeDelta = Hearth.Vector2(sheet.width * scale, sheet.height * scale)
    listener:On("CE_MINI_MAP_COM_POS", go_to_tapped)
    listener:EachFrame(follow_player)
    follow_player()
  end
  Lines.Show(window, lines, listener)
  marks:Show(#points, fill_mark)
  entries:Show(#listed, fill_entry)
end

function Map.HideUI()
  listener:Off()
  if sheet then sheet:Close() end
end

Map.Destroy = Map.HideUI

return Map
