-- Kinds of instances, and the ways into them and out again.

local Events = require("System.Events")
local Server = require("System.Server")
local Tables = require("System.Tables")
local Visit = require("Instance.Visit")

-- Milliseconds for which the player sees what he has just done for a task, before it leads him to another map.
local LAST_LOOK = 1500
-- And at most while his last foe's spoils still come to him, which begins after about as long.
local LAST_SPOILS = 4000

-- What the player does by himself, but without ending his way to a task, as a walk, a skill, a talk or his fall would.
local DEEDS = { "CE_CLICKMONSTER", "CE_CLICKPLAYER" }

local InstanceHelper = {}

local kinds
local look -- the last look: its task, its timers, and the trip that waits for its end
local asked -- the scene that the server has been asked for, until it opens or refuses it

local function led_task()
  local task = zr.TaskManager.Instance.NavigatingTask
  return task and task.Define.Id
end

local function counter() return zr.TargetPathManager.Instance.Counter end

local function is_striking() return not zr.MainmapManager.Instance:AttackActionIsEnded() end

-- Whoever has done anything by himself stays.
local function has_acted()
  return led_task() ~= look.task or is_striking() or zr.Game.Instance:GetLocalPlayer():IsInInteraction()
end

-- Whether nothing lies over the world: no window, question, guide, cut-scene or new system.
local function is_free()
  return zr.GameInput.Instance.AcceptInput and not zr.GuideManager.Instance.IsPlayingForcibleStep and not zr.SysConfigManager.Instance:IsWaiting()
end

local function forget_way(scene) zr.TargetPathManager.Instance:ForgetWayTo(scene) end

local function awaits_spoils() return not look.spoils.IsDead and zr.InstanceDropManager.Instance.DropNum > 0 end

-- The number of a kind by its name, which may also be the number as a text; 0 if it is unknown.
function InstanceHelper.KindNumber(name)
  if not kinds then
    kinds = {}
    for _, row in ipairs(Tables.All("instance_type")) do kinds[row.war_type] = row.war_const end
  end
  return kinds[name] or tonumber(name) or zr.GameConst[name] or 0
end

-- Also called when the player asks to be led, since he need not wait then.
function InstanceHelper.Reset() look = nil end

-- The player has done something by himself, so nothing leads him away.
function InstanceHelper.Stay()
  if look and look.trip then look = nil end
end

function InstanceHelper.Start()
  local listener = Events.Listener()
  listener:On("TASK_CAN_SUBMIT", function(tasks)
    look = { task = tasks[0].Define.Id, timer = Utils.Timer(LAST_LOOK, false), spoils = Utils.Timer(LAST_SPOILS, false) }
  end)
  listener:OnAny(DEEDS, InstanceHelper.Stay)
  -- His team's leader may take him along before he has set off.
  listener:On("CE_START_SWITCHSCENE", function() look, asked = nil, nil end)
  listener:On("CE_SYS_ERROR", function()
    if asked then forget_way(asked) end
    asked = nil
  end)
end

function InstanceHelper.Update()
  if not look then return end
  if look.trip and has_acted() then
    look = nil
  elseif look.timer.IsDead and look.trip and is_free() and not awaits_spoils() then
    local trip = look.trip
    look = nil
    zr.SceneHelp.JumpToScene(trip.scene, trip.line, trip.transfer_point)
  elseif look.timer.IsDead and not look.trip then
    -- The way waits for his blows: if they go on for so long, he stays, unless he then goes somewhere on this map.
    look.fights_on = is_striking() or look.fights_on and not zr.TargetPathManager.Instance.IsNavigating
  end
end

-- Functions that compiled code calls --------------------------------------------------------------------------------

function InstanceHelper_ConvertWarType(type, sub_type)
  return InstanceHelper.KindNumber(type), InstanceHelper.KindNumber(sub_type)
end

-- Nothing stands between a player and the way in: the request leaves at once.
function InstanceHelper_JumpToInstance(_, _, _, send_request) send_request() end

-- Who would give up a visit that is not decided yet is asked first.
function InstanceHelper_ExitInstance(send_request)
  local instance = zr.InstanceManager.Instance
  local question = zr.DBInstanceTypeControl.Instance:GetExitTips(instance.InstanceType, instance.InstanceSubType)
  if question == "" or Visit.Result then return send_request() end
  zr.ui.UIWidgetHelp.Instance:ShowNoticeDlg(zr.ui.wui.UINoticeWindow.EWindowType.WT_OK_Cancel, question, function() send_request() end, nil)
end

function InstanceHelper_IsJumpingOut() return false end

-- Each check tells the player when it refuses; level and task are the server's to check.
function InstanceHelper_JumpToScene(scene, line, transfer_point)
  if not zr.SceneHelp.CheckCanSwitch(scene, true) or not zr.PKModeManagerEx.Instance:TryToOtherDungeonScene() then
    return forget_way(scene)
  end
  -- A request on the same way as the one that waits is the player's own, from a map.
  local is_led = look and led_task() == look.task and not (look.trip and look.trip.counter == counter())
  if not is_led then
    look, asked = nil, scene
    Server.Send("C2SNwarJump", { dungeon_id = scene, line_id = line, transfer_pos_id = transfer_point })
  elseif look.fights_on then
    look = nil
  else
    look.trip = { scene = scene, line = line, transfer_point = transfer_point, counter = counter() }
  end
end

return InstanceHelper
