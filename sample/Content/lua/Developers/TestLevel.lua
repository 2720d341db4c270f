-- The way into the test level, and its units, which no server knows of. The command "exit" leads back to the login.

local GameStates = require("System.GameStates")

local TestLevel = {}

local STAGE, START_TAG = 6000, 100
local PLAYER_UUID, FIRST_BEAST_UUID = 1000000, 10000
local PLAYER_SIDE, BEAST_SIDE = 1, 2
local LIFE, MANA = 1000, 10000
local MOST_BEASTS, RING_RADIUS = 100, 4

local Unit = zr.EUnitType
local beasts = 0

local function state()
  return zr.Game.Instance:GetFSM():GetCurState():GetID()
end

function TestLevel.IsPlaying()
  return state() == zr.GameState.GS_PLAYING_TEST
end

-- Works only from the login screen: the state waits for the main display to load, so it must not be there yet.
function TestLevel.Enter()
  local game = zr.Game.Instance
  if state() ~= zr.GameState.GS_INIT or GameStates.Step() ~= zr.GameState.GS_INIT_DONE or game.IsEnterGame then return false end
  game:StopNetClient()
  game.GameMode = zr.Game.EGameMode.GM_Debug
  zr.SceneHelp.Instance:SwitchScene(zr.SceneHelp.GetMapIdByStageId(STAGE), true, true)
  game:GetFSM():React(zr.GameEvent.GE_SWITCH_PLAYING_TEST)
  return true
end

-- The role is a hundred times its vocation, plus its gender. The state puts the player where the camera is,
-- so the camera goes to the level's start first.
function TestLevel.AddPlayer(role)
  if not role or not TestLevel.IsPlaying() or zr.Game.Instance:GetLocalPlayer() then return end
  local vocation = role // 100
  local actor = zr.ActorHelper.RoleIdToTypeId(vocation, role % 100)

  local game = zr.Game.Instance
  local record = zr.UnitCacheInfo(Unit.UNITTYPE_PLAYER, PLAYER_UUID, 0)
  record.AOIPlayer = zr.UnitEnterAOI._Player()
  record.AOIPlayer.type_idx, record.AOIPlayer.name, record.AOIPlayer.camp = actor, "Tester", PLAYER_SIDE
  record.AOIPlayer.level, record.AOIPlayer.model_id_list, record.AOIPlayer.fashions = 1, {}, {}
  record.PosBorn = zr.Dungeon.LevelManager.Instance:LoadLevelFileTemporary(STAGE).mAllDatas[0].Data[START_TAG].Position

  game.LocalPlayerID, game.LocalPlayerTypeID, game.LocalPlayerVocation = record.UnitID, actor, vocation
  zr.LocalPlayerManager.Instance:InitAttribute(actor, "Tester")
  local own = zr.LocalPlayerManager.Instance.LocalActorAttribute
  own.Level, own.HPMax, own.HP, own.MPMax, own.MP = 1, LIFE, LIFE, MANA, MANA
  game.CameraControl.Transform.Position = record.PosBorn
  zr.ActorManager.Instance:PushUnitCacheData(record)
  zr.GameInput.Instance:EnableInput(true, true)
end

function TestLevel.AddBeasts(actor, count)
  local player = zr.Game.Instance:GetLocalPlayer()
  if not player then return end
  local manager = zr.ActorManager.Instance
  count = math.min(count, MOST_BEASTS)
  for i = 1, count do
    beasts = beasts + 1
    local angle, middle = 2 * math.pi * i / count, player.Position
    local record = zr.UnitCacheInfo(Unit.UNITTYPE_MONSTER, FIRST_BEAST_UUID + beasts, 0)
    record.AOIMonster = zr.UnitEnterAOI._Monster()
    record.AOIMonster.type_idx, record.AOIMonster.camp = actor, BEAST_SIDE
    record.PosBorn = Hearth.Vector3(middle.X + RING_RADIUS * math.cos(angle), middle.Y, middle.Z + RING_RADIUS * math.sin(angle))
    manager:PushUnitCacheData(record)
    manager:UpdateUnitCache(true)
    local beast = manager:GetActor(record.UnitID)
    if beast then beast.FullLife, beast.CurLife = LIFE, LIFE end
  end
end

return TestLevel
