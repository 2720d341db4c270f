-- The small map: the part of the map round the player with its points, and an arrow for where the player looks.

local Events = require("System.Events")
local MapSheet = require("Instance.MapSheet")
local Texts = require("System.Texts")
local Widgets = require("System.Widgets")

local MAP_SYSTEM = zr.GameConst.SYS_OPEN_MAP

-- World units from one rim to the other, and units of the interface for each.
local SPAN = 64
local SCALE = 148 / SPAN

-- Further from the player a mark would lie on the rim.
local SIGHT = SPAN / 2 - 4

local window, listener, ground, heading, points, marks
local sheet, shown_x, shown_z, shown_turn
local SmallMap = {}

local function release()
  if sheet then sheet:Close() end
  sheet = nil
end

local function move_to(x, z)
  ground.UvRect = Hearth.Rect((x - SPAN / 2 - sheet.x) / sheet.width, (z - SPAN / 2 - sheet.z) / sheet.height, SPAN / sheet.width, SPAN / sheet.height)
  points.AnchoredPosition = Hearth.Vector2(-x * SCALE, -z * SCALE)
  for place, point in ipairs(sheet.points) do
    local is_near = (point.x - x) ^ 2 + (point.z - z) ^ 2 < SIGHT ^ 2
    if is_near ~= point.is_near then
      point.is_near = is_near
      marks[place]:SetActive(is_near)
    end
  end
end

local function follow_player()
  if not sheet then return end
  local x, z, turn = MapSheet.Player()
  if not x then return end
  if x ~= shown_x or z ~= shown_z then
    shown_x, shown_z = x, z
    move_to(x, z)
  end
  if turn ~= shown_turn then
    shown_turn = turn
    heading.LocalEulerAngles = Hearth.Vector3(0, 0, -turn)
  end
end

local function show_points()
  shown_x = nil
  marks:Show(0)
  marks:Show(sheet and #sheet.points or 0, function(mark, place)
    local point = sheet.points[place]
    mark:GetComponent("Image").Sprite = window:LoadSprite(point.sprite)
    mark.Transform.Rect.AnchoredPosition = Hearth.Vector2(point.x * SCALE, point.z * SCALE)
    mark:SetActive(false)
  end)
end

local function refresh_points()
  if not sheet then return end
  sheet:Refresh()
  show_points()
end

local function show_map()
  local instance = zr.InstanceManager.Instance.InstanceInfo
  Widgets.Text(window, "MapName", instance and instance.mName or "")
  if sheet and sheet.instance == zr.SceneHelp.Instance.CurSceneID then return end

  release()
  sheet = MapSheet.Open(ground)
  show_points()
end

local function open_map()
  if MiniMapHelp.IsCanOpenMinimap() then
    zr.RouterManager.Instance:GenericGoToSysWindow(MAP_SYSTEM)
  else
    Texts.Notify("MAP_NOT_HERE")
  end
end

function SmallMap.ctor(part)
  window = part.Window
  listener = Events.Listener()
end

function SmallMap.InitBehaviour()
  local root = window:FindChild("SmallMap")
  ground = Widgets.Get(root, "Ground", "RoundRawImage")
  heading = Widgets.Find(root, "Heading").Transform
  points = Widgets.Find(root, "Points").Transform.Rect
  marks = Widgets.Copies(root, "Mark")
  Widgets.OnClick(window, "SmallMap", open_map)
  listener:On("CE_FINISH_SWITCHSCENE", show_map)
  listener:On("CE_LOCALPLAYER_CREATED", show_map)
  listener:OnAny({ "TASK_NEW_ACCEPTED", "TASK_CAN_SUBMIT" }, refresh_points)
  listener:EachFrame(follow_player)
end

function SmallMap.EnableBehaviour(is_enabled)
  if is_enabled then show_map() end
end

function SmallMap.DestroyBehaviour()
  listener:Off()
  release()
end

return SmallMap
