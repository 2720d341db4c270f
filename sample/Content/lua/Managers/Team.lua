-- Shows that somebody waits for an answer about a team, and hands the server's lists to the team's window.

local Events = require("System.Events")
local Server = require("System.Server")
local Texts = require("System.Texts")

-- The window sets OnLists while it is open.
local Team = { nearby = {}, others = {} }

local RED_POINT = 10301

function Team.CountRequests()
  local manager = zr.TeamManager.Instance
  return manager.ApplyList.Count + manager.BeInvitedInfos.Count
end

function Team.AskForLists()
  Server.Send("C2STeamNearbyUser")
  Server.Send("C2STeamList", { type = 1 })
end

local function light() zr.RedPointDataMgr.Instance:EnableRedPoint(RED_POINT, Team.CountRequests() > 0) end

local function take(name, list)
  Team[name] = list
  if Team.OnLists then Team.OnLists() end
end

function Team.Start()
  local listener = Events.Listener()
  listener:OnAny({ "CE_TEAM_APPLY_INFO_CHANGED", "CE_TEAM_BE_INVITED", "CE_SYS_CONFIG_INIT" }, light)

  Server.On("S2CTeamNearbyUser", function(message) take("nearby", message.list) end)
  Server.On("S2CTeamList", function(message) take("others", message.team_list) end)
  Server.On("S2CTeamBeInvite", function(message)
    if zr.TeamManager.Instance.IsAutoRejectInvite then return end
    Texts.Notify("TEAM_INVITED_BY", zr.TextHelper.PlainName(message.inviter.brief.name))
  end)
end

function Team.Reset() Team.nearby, Team.others = {}, {} end

return Team
