-- The statues of the best roles, which the server names to whoever comes to the village.

local Server = require("System.Server")
local Texts = require("System.Texts")

local Statues = {}

local standing = {}
local honoured = {}

local function raise(rank, role)
  local guild = role.guild and role.guild.guild_name or ""
  local type_id = zr.ActorHelper.RoleIdToTypeId(role.rid, role.gender)
  return zr.WorshipModel.CreateWorshipModelForLua(
    type_id, role.uuid, rank, role.name, guild, role.honor or 0, role.title or 0, role.shows, {}, role.effects, nil)
end

-- They go with their scene, but after a lost link they are named again while they stand.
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

function Statues.Reset() honoured = {} end

return Statues
