-- Counts the player's might up to its new value, and goes. Changes that come meanwhile join the count.

local Events = require("System.Events")
local Widgets = require("System.Widgets")

local COUNTS, STAYS = 0.6, 2.2

local window, listener, change, seconds
local FightRank = {}

local function step(passed)
  local player = zr.LocalPlayerManager.Instance
  if player:GetFightRankCount() > 0 then
    change, seconds = change + player:PopAllFightRankNum(), 0
  end
  seconds = seconds + passed

  local left = math.max(0, 1 - seconds / COUNTS) ^ 2
  Widgets.Text(window, "Value", ("%d"):format(player.LocalActorAttribute.BattlePower - math.floor(change * left)))
  Widgets.Text(window, "Change", ("%+d"):format(change))
  if seconds > STAYS then Widgets.Close(window) end
end

function FightRank.ctor(owner)
  window = owner
  listener = Events.Listener()
end

function FightRank.ResetUI()
  change, seconds = 0, 0
  listener:Off()
  listener:EachFrame(step)
  step(0)
end

function FightRank.HideUI() listener:Off() end

FightRank.Destroy = FightRank.HideUI

return FightRank
