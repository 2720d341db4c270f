-- The small map: the part of the map's picture round the player, and an arrow for where the player looks.

local Events = require("System.Events")
local Widgets = require("System.Widgets")


-- World units from one rim to the other.
local SPAN = 64

local window, listener, ground, heading
local map, picture, shown_x, shown_z, shown_turn
local SmallMap = {}

local function release()
  if picture then picture:destroy() end
  map, picture, shown_x = nil, nil, nil
end

local function follow_player()
  local player = zr.Game.Instance:GetLocalPlayer()
  local body = map and player and player.Trans
  if IsNull(body) then return end
  local place, turn = body.Position, body.EulerAngles.Y
  local x, z = place.X, place.Z
  if x ~= shown_x or z ~= shown_z then
    shown_x, shown_z = x, z
    ground.UvRect = Hearth.Rect((x - SPAN / 2 - map.x) / map.width, (z - SPAN / 2 - map.z) / map.height, SPAN / map.width, SPAN / map.height)
  end
  if turn ~= shown_turn then
    shown_turn = turn
    heading.LocalEulerAngles = Hearth.Vector3(0, 0, -turn)
  end
end

local function show_map()
  local instance = zr.InstanceManager.Instance.InstanceInfo
  Widgets.Text(window, "MapName", instance and instance.mName or "")
  local info = zr.SceneHelp.Instance.MapInfo
  if not info or map and map.name == info.mMiniMapName then return end

  release()
  ground.Enabled = false
  if info.mMiniMapName == "" then return end
  local wanted = { name = info.mMiniMapName, x = info.mMinPos.X, z = info.mMinPos.Y, width = info.mMiniMapWidth, height = info.mMiniMapHeight }
  map = wanted
  KilnEngine.ResourceLoader.Instance:LoadAssetAsync(("Assets/Res/L_UI/Textures/Maps/%s.png"):format(map.name), function(loaded)
    if map ~= wanted or not loaded.asset then return loaded:destroy() end
    picture = loaded
    ground.Texture = loaded.asset
    ground.Enabled = true
  end)
end

function SmallMap.ctor(part)
  window = part.Window
  listener = Events.Listener()
end

function SmallMap.InitBehaviour()
  local root = window:FindChild("SmallMap")
  ground = Widgets.Get(root, "Ground", "RoundRawImage")
  heading = window:FindChild(root, "Heading").Transform
  listener:On("CE_FINISH_SWITCHSCENE", show_map)
  listener:On("CE_LOCALPLAYER_CREATED", show_map)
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
