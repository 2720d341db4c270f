-- The lists of the team's window. Each gives entries: a player's brief, a note, and up to two buttons as { key of the text, action }.

local Tables = require("System.Tables")
local Team = require("Managers.Team")
local Texts = require("System.Texts")

local TeamLists = {}

local ACCEPT, REFUSE = 1, 2
local BY_HAND = 0
local BETWEEN = "  ·  "

local function manager() return zr.TeamManager.Instance end

local function level_of(brief) return Texts.Get("LEVEL_FORMAT", brief.level) end

local function place_of(instance) return (Tables.Row("instance", instance) or {}).name or "" end

local function answers(answer)
  return { { "TEAM_ACCEPT", function() answer(ACCEPT) end }, { "TEAM_REFUSE", function() answer(REFUSE) end } }
end

function TeamLists.TargetName(id)
  local target = Tables.Row("data_team_target", id)
  return target and place_of(target.dungeon_id) or Texts.Get("TEAM_NO_TARGET")
end

function TeamLists.Members()
  local entries = {}
  for _, member in pairs(manager().TeamMembers) do
    local brief = member.brief
    local entry = { brief = brief, leads = manager():IsLeader(brief.uuid) }
    entry.note = level_of(brief) .. BETWEEN .. place_of(member.dungeon_id)
    if manager().MeIsLeader and not entry.leads then
      entry.buttons = {
        { "TEAM_PROMOTE", function() manager():Promote(brief.uuid) end },
        { "TEAM_EXPEL", function() manager():Expel(brief.uuid) end },
      }
    end
    entries[#entries + 1] = entry
  end
  return entries
end

function TeamLists.Nearby()
  local entries = {}
  for i, player in ipairs(Team.nearby) do
    local brief = player.brief
    entries[i] = { brief = brief, note = level_of(brief), buttons = { { "TEAM_INVITE", function() manager():Invite(brief.uuid) end } } }
  end
  return entries
end

-- Each team is shown by its leader.
function TeamLists.Teams()
  local entries = {}
  for _, team in ipairs(Team.others) do
    local target = Tables.Row("data_team_target", team.target_id)
    local limit = target and target.member_limit or zr.GameConstHelper.GetUint("GAME_TEAM_MEMBER_LIMIT")
    for _, member in ipairs(team.members) do
      if member.brief.uuid == team.leader_id then
        entries[#entries + 1] = {
          brief = member.brief,
          leads = true,
          note = ("%d/%d"):format(#team.members, limit) .. BETWEEN .. TeamLists.TargetName(team.target_id),
          buttons = { { "TEAM_APPLY", function() manager():Apply(team.team_id) end } },
        }
      end
    end
  end
  return entries
end

function TeamLists.Requests()
  local entries = {}
  for _, applicant in pairs(manager().ApplyList) do
    entries[#entries + 1] = {
      brief = applicant.brief,
      note = Texts.Get("TEAM_ASKS"),
      buttons = answers(function(choice) manager():HandleApply(choice, { applicant.brief.uuid }) end),
    }
  end
  for _, invitation in pairs(manager().BeInvitedInfos) do
    entries[#entries + 1] = {
      brief = invitation.inviter.brief,
      note = Texts.Get("TEAM_INVITES"),
      buttons = answers(function(choice) manager():HandleInvite(choice, invitation.team_id, BY_HAND) end),
    }
  end
  return entries
end

return TeamLists
