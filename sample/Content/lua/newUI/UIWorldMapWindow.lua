-- The world map. Its compiled part does nearly all. This module writes the names, which that part can only set letter below letter.

local Events = require("System.Events")
local Tables = require("System.Tables")
local Widgets = require("System.Widgets")

local window, listener
local WorldMap = {}

function WorldMap.ctor(owner)
  window = owner
  listener = Events.Listener()
end

function WorldMap.InitUI()
  Widgets.Closes(window)
  window:AddBehaviour("UIWorldMapWindowBehaviour")
  for _, row in ipairs(Tables.All("data_world")) do
    Widgets.Text(Widgets.Find(window, row.map_point_name), "Caption", Tables.Row("instance", row.map_id).name)
  end
end

-- The compass rose brings the player's own place back into the middle.
function WorldMap.ResetUI()
  listener:Off()
  listener:On("CE_MINI_MAP_COM_POS", function()
    window:GetBehaviour("UIWorldMapWindowBehaviour"):GoToScene(zr.SceneHelp.Instance.CurSceneID)
  end)
end

function WorldMap.HideUI() listener:Off() end

WorldMap.Destroy = WorldMap.HideUI

return WorldMap
