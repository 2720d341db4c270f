-- The statues of the best roles, which the server names to whoever comes to the village.

local Server = require("System.Server")
local Texts = require("System.Texts")

local Statues = {}

-- A statue's name is about as large as those of living players, and shows only within this many units.
local NAME_SIZE, NAME_RANGE = 16, 9
local NAME_FRAMES = 20

local standing = {}
local honoured = {}
local frames_unlooked = 0

local function is_near(place)
  local player = zr.Game.Instance:GetLocalPlayer()
  return player ~= nil and (place.X - player.Position.X) ^ 2 + (place.Z - player.Position.Z) ^ 2 < NAME_RANGE ^ 2
end

local function fit_name(statue)
  local figure = statue:GetModelParent()
  local names = figure and figure:GetComponent("UI3DText")
  if names then names.FontSize, names.Visible = NAME_SIZE, is_near(statue.Position) end
end

local function raise(rank, role)
  local guild = role.guild and role.guild.guild_name or ""
  local type_id = zr.ActorHelper.RoleIdToTypeId(role.rid, role.gender)
  return zr.WorshipModel.CreateWorshipModelForLua(
    type_id, role.uuid, rank, role.name, guild, role.honor or 0, role.title or 0, role.shows, {}, role.effects, fit_name)
end

-- Statues vanish with their scene. But after a lost connection, the server names them again while they still stand.
local function on_best(message)
  for _, id in ipairs(standing) do
    if zr.ActorManager.Instance.WorshipModelSet:ContainsKey(id) then zr.ActorManager.Instance:DestroyActor(id) end
  end
  standing, honoured = {}, message.worshiped
  for _, best in ipairs(message.humans) do standing[#standing + 1] = raise(best.rank, best.player) end
end

local function on_honoured(message)
  honoured = message.worshiped
  Texts.Notify("WORSHIP_THANKS")
end

function WorshipMeetingDataManager_GetWorshipedModelUnitIdsCount() return #honoured end

function Statues.Start()
  Server.On("S2CWorshipHumanInfo", on_best)
  Server.On("S2CPlayerWorship", on_honoured)
end

function Statues.Update()
  frames_unlooked = frames_unlooked + 1
  if #standing == 0 or frames_unlooked < NAME_FRAMES then return end
  frames_unlooked = 0

  for _, id in ipairs(standing) do
    local statue = zr.ActorManager.Instance:GetActor(id)
    if statue then fit_name(statue) end
  end
end

function Statues.Reset() honoured = {} end

return Statues
