-- The player's team on the left; on the right whom he could invite, where he could join, and who waits for his answer.

local Events = require("System.Events")
local RoleLuaHelper = require("Managers.RoleLuaHelper")
local Tables = require("System.Tables")
local Team = require("Managers.Team")
local TeamLists = require("newUI.TeamLists")
local Texts = require("System.Texts")
local Widgets = require("System.Widgets")

local CHANGES = {
  "CE_TEAM_INFO_CHANGED", "CE_TEAM_APPLY_INFO_CHANGED", "CE_TEAM_BE_INVITED", "CE_TEAM_TARGET_CHANGED",
  "CE_TEAM_AUTO_MATCHING_STATE_CHANGED", "CE_TEAM_INVITE_ALL_CD_CHANGED",
}
local PAGES = { "Nearby", "Teams", "Requests" }
local BUTTONS = { "FirstButton", "SecondButton" }
local ANY_LEVEL = 0

local window, listener, show_members, show_page
local page, targets, is_filling
local TeamWindow = {}

local function manager() return zr.TeamManager.Instance end

local function show(name, is_shown) window:FindChild(name):SetActive(is_shown) end

-- Gives the function that fills one of the two columns with entries.
local function column(name)
  local entries
  local rows = Widgets.Copies(window, name, function(row, place)
    for i, button in ipairs(BUTTONS) do
      Widgets.OnClick(row.Transform, button, function() entries[place].buttons[i][2]() end)
    end
  end)

  local function fill(row, place)
    local entry, parts = entries[place], row.Transform
    Widgets.Text(parts, "Name", entry.brief.name)
    Widgets.Text(parts, "Note", entry.note)
    Widgets.Get(parts, "Portrait", "Image").Sprite =
      RoleLuaHelper.Portrait(window, entry.brief.rid, entry.brief.gender, RoleLuaHelper.HairIn(entry.brief.shows))
    Widgets.Find(parts, "Leads"):SetActive(entry.leads == true)
    for i, button in ipairs(BUTTONS) do
      local offer = entry.buttons and entry.buttons[i]
      Widgets.Find(parts, button):SetActive(offer ~= nil)
      if offer then Widgets.Const(parts, button, offer[1]) end
    end
  end

  return function(list)
    entries = list
    rows:Show(#list, fill)
  end
end

local function is_seeking() return manager().IsAutoMatchingTeam or manager().HaveTeam and manager().IsAutoMatchingPlayer end

local function target() return manager().HaveTeam and manager().TargetId or manager().PlatformSelectedTargetId end

local function fill_own_side()
  local has_team = manager().HaveTeam
  local decides = not has_team or manager().MeIsLeader
  show_members(TeamLists.Members())
  show("Alone", not has_team)
  show("BuildButton", not has_team)
  show("LeaveButton", has_team)
  show("SeekButton", decides and (is_seeking() or not has_team or not manager().IsReachTargetMemberLimit))
  Widgets.Const(window, "SeekButton", is_seeking() and "TEAM_STOP_SEEKING" or has_team and "TEAM_SEEK_PLAYERS" or "TEAM_SEEK_TEAM")

  local choice = Widgets.Get(window, "TargetChoice", "Dropdown")
  choice.Interactable = decides
  for i, id in ipairs(targets) do
    if id == target() then choice.Value = i - 1 end
  end
end

local function fill_page()
  local entries, wait = TeamLists[page](), manager():GetInviteAllCD()
  show_page(entries)
  show("Nobody", #entries == 0)
  show("Waiting", Team.CountRequests() > 0)
  show("Habits", page == "Requests")
  show("InviteAllButton", page == "Nearby" and #entries > 1)
  Widgets.Text(window, "InviteAllButton", Texts.Get("TEAM_INVITE_ALL") .. (wait > 0 and (" (%d)"):format(wait) or ""))
  Widgets.Get(window, page .. "Tab", "Toggle").IsOn = true
  Widgets.Get(window, "AgreeCheck", "Toggle").IsOn = manager().IsAutoAgree
  Widgets.Get(window, "RejectCheck", "Toggle").IsOn = manager().IsAutoRejectInvite
end

local function refresh()
  is_filling = true
  fill_own_side()
  fill_page()
  is_filling = false
end

local function on_change(name, class, apply)
  Widgets.Get(window, name, class).Changed:Add(function(value)
    if not is_filling then apply(value) end
  end)
end

-- A team's target changes only with the server's answer.
local function choose_target(index)
  local id = targets[index + 1]
  if manager().HaveTeam then
    manager():SetTarget(id, ANY_LEVEL, ANY_LEVEL)
  else
    manager().PlatformSelectedTargetId = id
    if id == 0 then manager():MatchTeam(false) end
  end
  refresh()
end

local function seek()
  if target() == 0 then
    Texts.Notify("TEAM_CHOOSE_TARGET")
  elseif manager().HaveTeam then
    manager():MatchPlayer(not is_seeking())
  else
    manager():MatchTeam(not is_seeking())
  end
end

local function build()
  manager().TargetId = target()
  manager():BuildTeam()
end

local function invite_all()
  local uuids = {}
  for i, player in ipairs(Team.nearby) do uuids[i] = player.brief.uuid end
  manager():Invite(uuids)
end

local function list_targets()
  targets = { 0 }
  local names = { TeamLists.TargetName(0) }
  for i, row in ipairs(Tables.All("data_team_target")) do targets[i + 1], names[i + 1] = row.id, TeamLists.TargetName(row.id) end
  Widgets.Get(window, "TargetChoice", "Dropdown"):SetOptions(names)
end

function TeamWindow.ctor(owner)
  window = owner
  listener = Events.Listener()
end

function TeamWindow.InitUI()
  Widgets.Closes(window)
  show_members, show_page = column("Member"), column("Other")
  list_targets()
  on_change("TargetChoice", "Dropdown", choose_target)
  on_change("AgreeCheck", "Toggle", function(is_on) manager().IsAutoAgree = is_on end)
  on_change("RejectCheck", "Toggle", function(is_on) manager().IsAutoRejectInvite = is_on end)
  for _, name in ipairs(PAGES) do
    on_change(name .. "Tab", "Toggle", function(is_on)
      if not is_on then return end
      page = name
      Team.AskForLists()
      refresh()
    end)
  end
  Widgets.OnClick(window, "BuildButton", build)
  Widgets.OnClick(window, "LeaveButton", function() manager():LeaveTeam() end)
  Widgets.OnClick(window, "SeekButton", seek)
  Widgets.OnClick(window, "InviteAllButton", invite_all)
end

function TeamWindow.ResetUI()
  listener:Off()
  listener:OnAny(CHANGES, refresh)
  listener:On("CE_TEAM_INFO_CHANGED", Team.AskForLists)
  Team.OnLists = refresh
  Team.AskForLists()
  page = Team.CountRequests() > 0 and "Requests" or "Nearby"
  refresh()
end

function TeamWindow.HideUI()
  listener:Off()
  Team.OnLists = nil
end

TeamWindow.Destroy = TeamWindow.HideUI

return TeamWindow
