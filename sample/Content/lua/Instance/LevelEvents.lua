-- Builds a level's doors, volumes and other objects, and loads the graph of its events.

local Events = require("System.Events")
local Level = require("Instance.Level")

local LevelEvents = {}

local Dungeon, Graphs = zr.Dungeon, Loom.Runtime.LoomManager

-- The start node, in any level's graph, that runs when play begins, whenever a task advances, and after each cut-scene.
local STORY_NODE = 1

local listener = Events.Listener()

-- A level may have no graph.
function LevelEvents.Activate(node)
  local graphs = Graphs.Instance
  if graphs:GetNodeGroup(graphs:GetRunningTslKey()) then graphs:ActiveLevelNode(node) end
end

local function follow_story() LevelEvents.Activate(STORY_NODE) end

-- The graph is loaded first. If that fails, no doors are made, since they might stay closed.
local function build()
  Graphs.Instance:LoadNodeGroup(Graphs.Instance:GetRunningTslKey())
  Dungeon.DoorObjectManager.Instance:CreateAllDoorObjects()
  Dungeon.ColliderObjectManager.Instance:CreateAllColliderObjects()
  Dungeon.OrdinaryObjectManager.Instance:CreateAllOrdinaryObjects()
  Dungeon.InteractionObjectManager.Instance:CreateAllInteractionObjects()
  listener:OnAny({ "TASK_PROGRESS_CHANGED", "TASK_CAN_SUBMIT", "TASK_FINISHED", "CE_TIMELINE_FINISH" }, follow_story)
end

local function remove()
  listener:Off()
  Graphs.Instance:ClearAllNodeGroups()
  Dungeon.DoorObjectManager.Instance:RemoveAllDoorObjects()
  Dungeon.ColliderObjectManager.Instance:RemoveAllColliderObjects()
  Dungeon.OrdinaryObjectManager.Instance:RemoveAllOrdinaryObjects()

  local ids = {}
  for id in pairs(Dungeon.InteractionObjectManager.Instance.InteractionObjects) do ids[#ids + 1] = id end
  for _, id in ipairs(ids) do Dungeon.InteractionObjectManager.Instance:RemoveInteractionObject(id) end
end

Level.Add { Build = build, Play = follow_story, Remove = remove }

return LevelEvents
