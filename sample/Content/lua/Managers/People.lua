-- Brings a level's people and things, uses the thing to which a task has led the player, and answers taps on things.

local Events = require("System.Events")
local Level = require("Instance.Level")

local People = {}

local ANSWER_SECONDS = 3

local has_stopped = false
local tapped -- a thing that the player is on his way to

Level.Add {
  Build = function()
    zr.NpcManager.Instance:CreateAllNpcs()
    zr.Dungeon.CollectionObjectManager.Instance:CreateAllCollectionObjects()
  end,
  Remove = function() zr.Dungeon.CollectionObjectManager.Instance:RemoveAllCollectionObjects() end,
}

-- The thing beside the player that a task asks him to use; nil if there is none.
function People.ThingAtHand()
  for _, body in pairs(zr.NpcManager.Instance.AllNpc) do
    local npc = body.BindActor
    if npc and npc.IsTouching and zr.TaskHelper.ProcessTouchInteractTasksNpc(npc) then return npc end
  end
end

local function note_tap(object)
  local body = zr.ActorHelper.GetActorComp(object)
  local npc = body and body.BindActor
  tapped = npc and npc:IsNpc() and npc.Define.Function == zr.NpcDefine.EFunction.INTERACTION and npc or nil
end

-- A thing has no window. When no task has a use for it, it answers in a bubble.
local function answer_tap()
  if not tapped.IsTouching then return end
  if not zr.CommonSliderHelper.IsInteracting(tapped) then tapped:ShowDialogBubble(tapped.Define.ConstText, ANSWER_SECONDS) end
  tapped = nil
end

function People.Start()
  local listener = Events.Listener()
  listener:On("TASK_NAVIGATION_ACTIVE", function(is_led) has_stopped = not is_led end)
  listener:On("CE_CLICKNPC", note_tap)
  listener:OnAny({ "CE_CLICKCOLLISION", "CE_PLAYERCONTROLED", "CE_START_SWITCHSCENE" }, function() tapped = nil end)
end

-- A step with a tag leads to the tag, not to the thing, so the thing is used here. That waits for the frame after the walk:
-- only then is it known whether the player has taken over.
function People.Update()
  if tapped then answer_tap() end
  if not has_stopped then return end
  has_stopped = false
  local thing = zr.TaskManager.Instance.NavigatingTask and People.ThingAtHand()
  if thing then thing:OnClicked() end
end

return People
