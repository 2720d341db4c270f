-- Which activities run. No system opens before the server has sent the lists of daily and special ones, even if they are empty.

local Events = require("System.Events")
local Server = require("System.Server")
local Texts = require("System.Texts")

local ActivityManager = {}

local RUNNING = 1

-- By system: the states of daily activities, and true for special ones that run.
local states, special = {}, {}

local function is_open(id)
  return special[id] == true or states[id] == RUNNING
end

function ActivityManager.Start()
  Server.On("S2CActDaily", function(daily)
    states = {}
    for _, activity in ipairs(daily.state_list) do states[activity.id] = activity.state end
    Events.Fire("CE_ACTIVITY_DAILY")
  end)
  Server.On("S2CActStateChanged", function(change)
    states[change.act.id] = change.act.state
    Events.Fire("CE_ACTIVITY_STATE_CHANGED", change.act.id)
  end)
  Server.On("S2CActYunyingOpen", function(list)
    special = {}
    for _, activity in ipairs(list.opens) do special[activity.id] = true end
    Events.Fire("CE_OPERATING_ACTIVITY_INIT")
  end)
  Server.On("S2CActYunyingUpdate", function(update)
    special[update.yunying.id] = true
    Events.Fire("CE_OPERATING_ACTIVITY_OPEN", update.yunying.id)
  end)
  Server.On("S2CActYunyingClose", function(activity)
    special[activity.id] = nil
    Events.Fire("CE_OPERATING_ACTIVITY_CLOSE", activity.id)
  end)
end

function ActivityManager.Reset()
  states, special = {}, {}
end

-- Functions that compiled code calls --------------------------------------------------------------------------------

function ActivityManager_IsActivityOpen(id, show_tips)
  if show_tips and not is_open(id) then
    Texts.Notify("ACTIVITY_NOT_NOW")
  end
  return is_open(id)
end

function ActivityHelper_GetActivityInfo(id, question)
  if question == "IsOpen" then return is_open(id) end
  local is_known = states[id] ~= nil or special[id] == true
  if question == "IsOpenEx" then return is_known, is_open(id) end
  if question == "TodayIsOpen" then return is_known end
end

-- Nobody is paid here for merely being there, so no reward is ever counted down to.
function OnlineRewardManager_GetEndTime() return 0 end

return ActivityManager
