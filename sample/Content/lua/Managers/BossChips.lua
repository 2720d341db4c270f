-- Draws a boss's chip out of the ground when its owner stands near it, and shows the progress on the bar for things in use.

local Events = require("System.Events")
local ItemMgr = require("Managers.ItemMgr")
local Server = require("System.Server")
local Texts = require("System.Texts")

local BossChips = {}

-- Seconds that the player must stand still before the drawing begins, so that he can walk off.
local PATIENCE = 0.8

-- Seconds near a new chip before the player is held there, and after the drawing before he is led on.
local PAUSE = 0.3

-- How a drawing ended that nothing has broken off.
local COMPLETED = 0

-- The name of a chip's owner could be read across the whole map. It shows only within so many units; the distance is checked every so many frames.
local NAME_RANGE, NAME_FRAMES = 30, 15

-- The drawing lasts until the server has answered its end.
local offer, is_drawing
local held_for, go_on, goes_on_in

-- The id of the last chip that was wholly drawn, which may lie there a moment longer; without room in the bag, until there is some.
local drawn, lacked_room

local seconds_near, seconds_still, frames_unlooked = 0, 0, 0

-- Stops whatever leads the player away from his chip: a task, or fighting alone. Returns a function that resumes it, or nil.
-- If he has gone elsewhere himself meanwhile, it does nothing.
local function hold()
  local task = zr.TaskManager.Instance:GetTask(zr.TaskHelper.TaskIdInGuideCoroutine) or zr.TaskManager.Instance.NavigatingTask
  local fought_alone = zr.InstanceManager.Instance.IsAutoFighting
  if not task and not fought_alone then return nil end

  zr.TargetPathManager.Instance:StopPlayerAndReset(true, true)
  local counter = zr.TargetPathManager.Instance.Counter
  return function()
    if zr.TargetPathManager.Instance.Counter ~= counter then return end
    if task then zr.TaskHelper.TaskGuide(task) else zr.InstanceManager.Instance.IsAutoFighting = true end
  end
end

local function on_progress(_, args)
  is_drawing = is_drawing or args.Value[0]
  Events.FireWith("CONTROL_COMMON_SLIDER", zr.CEventObjectArgs { args.Value[0], args.Value[1], Texts.Get("CHIP_DRAWING"), "Main@Hand" })
end

local function on_end(message)
  local player = zr.Game.Instance:GetLocalPlayer()
  if not is_drawing or not player or player.UID.obj_idx ~= message.uuid then return end
  is_drawing = false
  if (message.type or COMPLETED) == COMPLETED then
    drawn, held_for, goes_on_in, lacked_room = held_for, nil, PAUSE, ItemMgr.IsFull(1)
  end
end

local function approach(record, drop_type, seconds)
  seconds_near = seconds_near + seconds
  if seconds_near > PAUSE and held_for ~= record.oid then held_for, go_on = record.oid, hold() end

  seconds_still = zr.Game.Instance:GetLocalPlayer():IsIdle() and seconds_still + seconds or 0
  if seconds_still > PATIENCE then
    seconds_still = 0
    Events.FireWith("CE_PICK_DROP_START_PICK_UP_LOCALPLAYER", CEventEventParamArgs { record, ("%d"):format(drop_type) })
  end
end

local function forget_refusal()
  if lacked_room and not ItemMgr.IsFull(1) then drawn, lacked_room = nil, false end
end

local function wait_to_go_on(seconds)
  goes_on_in = goes_on_in - seconds
  if goes_on_in > 0 then return end
  local action = go_on
  goes_on_in, go_on = nil, nil
  if action then action() end
end

local function hide_far_names()
  frames_unlooked = frames_unlooked + 1
  if frames_unlooked < NAME_FRAMES then return end
  frames_unlooked = 0

  local lying, player = zr.InstanceDropManager.Instance, zr.Game.Instance:GetLocalPlayer()
  if not player then return end
  for i = 0, lying.DropNum - 1 do
    local drop = lying.Drops[i]
    if drop.IsBossChip then
      local chip, own = drop.Transform.Position, player.Position
      drop.SceneObject:GetComponent("UIDropAffiBar").Visible = (chip.X - own.X) ^ 2 + (chip.Z - own.Z) ^ 2 < NAME_RANGE ^ 2
    end
  end
end

function BossChips.Start()
  local listener = Events.Listener()
  listener:On("CE_PICK_DROP_SHOW_BOSS_CHIP", function(_, args) offer = args end)
  listener:On("CE_PICK_DROP_CONTROL_SLIDER", on_progress)
  listener:On("CE_BAG_UPDATE", forget_refusal)
  listener:On("CE_START_SWITCHSCENE", BossChips.Reset)
  Server.On("S2CNwarPickBossChipStop", on_end)
end

-- A chip offers itself anew in each frame in which it can be drawn.
function BossChips.Update()
  if offer and not is_drawing and offer.Value[0].oid ~= drawn then
    approach(offer.Value[0], offer.Value[1], zr.CommonTool.DeltaTime)
  else
    seconds_near, seconds_still = 0, 0
    -- A chip that vanishes before it is drawn holds nobody any longer.
    if go_on and not is_drawing then goes_on_in = goes_on_in or PAUSE end
  end
  offer = nil
  hide_far_names()
  if goes_on_in then wait_to_go_on(zr.CommonTool.DeltaTime) end
end

function BossChips.Reset()
  offer, is_drawing, go_on, goes_on_in, drawn, lacked_room = nil, false, nil, nil, nil, false
end

return BossChips
