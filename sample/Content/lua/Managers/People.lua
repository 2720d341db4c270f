-- Brings a level's people and gatherable things, and uses the thing to which a task has led the player.

local Events = require("System.Events")
local Level = require("Instance.Level")

local People = {}

local has_stopped = false

Level.Add {
  Build = function()
    zr.NpcManager.Instance:CreateAllNpcs()
    zr.Dungeon.CollectionObjectManager.Instance:CreateAllCollectionObjects()
  end,
  Remove = function() zr.Dungeon.CollectionObjectManager.Instance:RemoveAllCollectionObjects() end,
}

-- What the player stands beside and a task asks to use; nil for nothing.
function People.ThingAtHand()
  for _, body in pairs(zr.NpcManager.Instance.AllNpc) do
    local npc = body.BindActor
    if npc and npc.IsTouching and zr.TaskHelper.ProcessTouchInteractTasksNpc(npc) then return npc end
  end
end

function People.Start()
  Events.Listener():On("TASK_NAVIGATION_ACTIVE", function(is_led) has_stopped = not is_led end)
end

-- A step with a tag leads to the tag, not to the thing. A frame after the walk's end it is plain why it ended:
-- the task is still the one being followed only if the player has not taken over.
function People.Update()
  if not has_stopped then return end
  has_stopped = false
  local thing = zr.TaskManager.Instance.NavigatingTask and People.ThingAtHand()
  if thing then thing:OnClicked() end
end

return People
