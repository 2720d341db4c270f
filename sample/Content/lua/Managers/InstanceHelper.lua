-- Kinds of instances, and the ways into them and out again.

local Server = require("System.Server")
local Tables = require("System.Tables")
local Visit = require("Instance.Visit")

local InstanceHelper = {}

local kinds

-- The number of a kind by its name, which may also be the number as a text; 0 if it is unknown.
function InstanceHelper.KindNumber(name)
  if not kinds then
    kinds = {}
    for _, row in ipairs(Tables.All("instance_type")) do kinds[row.war_type] = row.war_const end
  end
  return kinds[name] or tonumber(name) or zr.GameConst[name] or 0
end

-- Asked for by compiled code ----------------------------------------------------------------------------------------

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
  Server.Send("C2SNwarJump", { dungeon_id = scene, line_id = line, transfer_pos_id = transfer_point })
end

return InstanceHelper
