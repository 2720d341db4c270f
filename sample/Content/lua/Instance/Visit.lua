-- What the server tells of a visit to an instance beside its phases: its time, the revivals that are left, and its result.

local Level = require("Instance.Level")
local Server = require("System.Server")

local WINDOW = "UIInstanceResultWindow"
local WON = 1

-- Seconds from a victory to the window of the result, in which the last blow is seen.
local PAUSE = 3

-- EndTime is in server seconds; all three are nil until the server has told them.
local Visit = { EndTime = nil, RevivalsLeft = nil, Result = nil }

local UIManager = zr.ui.wui.UIManager

local window_due

function Visit.IsWon() return Visit.Result ~= nil and Visit.Result.result == WON end

-- Seconds as minutes and seconds.
function Visit.Clock(seconds)
  seconds = math.max(seconds, 0)
  return ("%d:%02d"):format(seconds // 60, seconds % 60)
end

function Visit.Start()
  Server.On("S2CDungeonStartTime", function(message)
    local ends = message.end_time or 0
    Visit.EndTime = ends > 0 and ends // 1000 or nil
  end)
  Server.On("S2CDungeonReviveTimes", function(message) Visit.RevivalsLeft = message.times or 0 end)
  Server.On("S2CDungeonResult", function(message)
    Visit.Result = message
    window_due = message.end_time // 1000 + (Visit.IsWon() and PAUSE or 0)
  end)
end

function Visit.Update()
  if not window_due or zr.Game.Instance.ServerTime < window_due then return end
  window_due = nil
  zr.InstanceManager.Instance.IsAutoFighting = false
  UIManager.Instance:CloseWindow("UIReliveWindow")
  UIManager.Instance:ShowWindow(WINDOW)
end

Level.Add {
  Remove = function()
    if Visit.Result then UIManager.Instance:CloseWindow(WINDOW) end
    Visit.EndTime, Visit.RevivalsLeft, Visit.Result, window_due = nil, nil, nil, nil
  end,
}

return Visit
