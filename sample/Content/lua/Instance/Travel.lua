-- The way into an instance, from the server's word until play begins.
--
-- The server names the instance; the client loads it and says so; the server tells of the player and lets play begin.
-- If an instance cannot be entered, the game returns to the login and tells the player.

local Events = require("System.Events")
local GameStates = require("System.GameStates")
local Level = require("Instance.Level")
local Server = require("System.Server")
local Texts = require("System.Texts")

local Travel = {}

-- Seconds from the loaded scene to play, in which the main display must show and the server must answer.
local PATIENCE = 30

local Scene, Levels = zr.SceneHelp, zr.Dungeon.LevelManager

local is_switching, is_on_the_way, has_entered = false, false, false

-- Seconds of game time until play is overdue; nil while nothing is awaited. The computer's sleep is one long frame, of which little counts.
local seconds_left

-- Why the instance cannot be entered; nil again once the game returns to the login.
local problem
-- Whether the player must still be told, once the login is there.
local owes_notice = false

local function fail(text)
  problem = problem or text
end

-- Volumes tell when the player leaves safe or fighting ground, but they are gone with their map.
local function leave_grounds()
  local rules = zr.PKModeManagerEx.Instance
  rules.IsInSafeArea, rules.IsInPKArea = false, false
end

-- The instance's row, first stage and map, or nil and what is wrong.
local function look_up(id)
  local row = zr.DBInstance.Instance:GetInstanceInfo(id)
  if not row or not GameStates.EventOf(row.mWarType) then return nil, "it is not known" end
  local stage = Scene.GetFirstStageId(id)
  local map = Scene.GetMapIdByStageId(stage)
  if not Levels.Instance:LoadLevelFileTemporary(stage) then return nil, "its level file cannot be read" end
  if not Scene.HasMap(map) then return nil, "its map " .. map .. " is not known" end
  return row, stage, map
end

local function on_jump(message)
  -- A connection that came back may still name the map that the player has just left for his roles.
  if GameStates.Step() == zr.GameState.GS_CHANGE_ROLE then return end

  local id = message.dungeon_id
  zr.ui.wui.UIManager.Instance:ShowWaitScreen(false, 0)
  local row, stage, map = look_up(id)
  if not row then return fail(("instance %d: %s"):format(id, stage)) end

  Level.Remove()
  is_on_the_way, seconds_left, problem = true, nil, nil

  -- The scene's id comes first, since it tells which navigation mesh is the right one.
  local scene = Scene.Instance
  scene.PreSceneID, scene.CurSceneID, scene.CurLine = scene.CurSceneID, id, message.line or 0
  scene.WillSwitchScene = true
  zr.InstanceManager.Instance.InstanceInfo = row
  scene:SwitchScene(map, true, true)
  leave_grounds()
  Levels.Instance:LoadLevelFile(stage, false)

  is_switching = true
  zr.Game.Instance:GetFSM():React(GameStates.EventOf(row.mWarType))
  is_switching = false
end

-- Only now is the client ready to hear of the player. After a lost connection the server names the instance again.
local function on_loaded()
  if problem or zr.NetReconnect.Instance.IsReconnect then return end
  Server.SendToMap("C2SNwarMapLoad")
  Server.SendToMap("C2SNwarReady")
end

local function watch()
  local id = Scene.Instance.CurSceneID
  if SceneLoader.Instance.HasFailed then
    fail(("instance %d: its scene cannot be loaded"):format(id))
  elseif zr.NetReconnect.Instance.IsReconnect then
    seconds_left = nil
  elseif seconds_left and seconds_left < 0 then
    fail(("instance %d: play does not begin"):format(id))
  end
end

local function give_up()
  GameDebug.LogError("Cannot enter " .. problem)
  problem, is_on_the_way, owes_notice = nil, false, true
  zr.Game.Instance:Relogin()
end

-- Whether everything that the level needs is there.
function Travel.CheckLoaded()
  watch()
  if not Levels.Instance.HasNavmeshOfScene then
    fail(("instance %d: its navigation mesh cannot be loaded"):format(Scene.Instance.CurSceneID))
  end
  return not problem
end

function Travel.Arrive()
  -- Objects of the last map that scripts no longer use are small for Lua, but hold whole windows. The loading screen hides the pause.
  collectgarbage()
  is_on_the_way, seconds_left = false, nil
  if has_entered then return end
  has_entered = true
  Events.Fire("CE_FIRST_ENTER_SCENE")
end

-- Called when an instance's state ends: for the next instance, for the login, or for the choice of a role.
function Travel.Leave()
  if is_switching then return end
  is_on_the_way, has_entered = false, false
  zr.InstanceManager.Instance:SetIsAutoFightingOutsideInstance(false)
  zr.InstanceManager.Instance.InstanceInfo = nil
  Scene.Instance.CurSceneID = 0
  zr.GameInput.Instance:EnableInput(true, true)
end

function Travel.Start()
  Server.On("S2CNwarJump", on_jump)
  Server.On("S2CMapLineChangeTime", function(message) Scene.Instance:ProcessLineCD(message.time) end)
  Events.Listener():On("CE_FINISH_LOAD_LEVEL", function() seconds_left = PATIENCE end)
  Events.Listener():On("CE_SWITCHINSTANCE", on_loaded)
end

function Travel.Update()
  seconds_left = seconds_left and seconds_left - zr.CommonTool.DeltaTime
  if is_on_the_way then watch() end
  if problem then
    give_up()
  elseif owes_notice and GameStates.Step() == zr.GameState.GS_INIT_DONE then
    owes_notice = false
    zr.ui.UIWidgetHelp.Instance:ShowNoticeDlg(Texts.Get("INSTANCE_CAN_NOT_LOAD"))
  end
end

return Travel
