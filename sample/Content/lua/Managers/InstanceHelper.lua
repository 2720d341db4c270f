-- Kinds of instances, and the ways into them and out again.

local Events = require("System.Events")
local Server = require("System.Server")
local Tables = require("System.Tables")
local Visit = require("Instance.Visit")

-- Milliseconds for which the player sees what he has just done for a task, before it leads him to another map.
local LAST_LOOK = 1500

local InstanceHelper = {}

local kinds, last_look
local trip -- what waits for the end of the last look

local function counter() return zr.TargetPathManager.Instance.Counter end

-- A step of the player's own has ended the trip, too.
local function end_look()
  if trip and trip.counter == counter() then trip.go() end
  trip = nil
end

-- The number of a kind by its name, which may also be the number as a text; 0 if it is unknown.
function InstanceHelper.KindNumber(name)
  if not kinds then
    kinds = {}
    for _, row in ipairs(Tables.All("instance_type")) do kinds[row.war_type] = row.war_const end
  end
  return kinds[name] or tonumber(name) or zr.GameConst[name] or 0
end

function InstanceHelper.Reset() trip = nil end

function InstanceHelper.Start()
  local listener = Events.Listener()
  listener:On("TASK_CAN_SUBMIT", function() last_look = Utils.Timer(LAST_LOOK, false, LAST_LOOK, end_look) end)
  -- His team's leader may take him along before he has set off.
  listener:On("CE_START_SWITCHSCENE", InstanceHelper.Reset)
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
  if not zr.SceneHelp.CheckCanSwitch(scene, true) or not zr.PKModeManagerEx.Instance:TryToOtherDungeonScene() then return end
  local function go() Server.Send("C2SNwarJump", { dungeon_id = scene, line_id = line, transfer_pos_id = transfer_point }) end
  local is_looking = last_look and not last_look.IsDead and zr.TaskManager.Instance.NavigatingTask
  if is_looking then trip = { go = go, counter = counter() } else go() end
end

return InstanceHelper
