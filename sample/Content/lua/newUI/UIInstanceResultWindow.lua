-- How a visit to an instance has ended, and the way out. The server leads the player out when the count is over.

local Events = require("System.Events")
local Goods = require("Goods.Goods")
local Slots = require("Goods.Slots")
local Texts = require("System.Texts")
local Visit = require("Instance.Visit")
local Widgets = require("System.Widgets")

local BEST_MARK = 3

local window, slots, leaves_at, shown_second
local listener = Events.Listener()
local Result = {}

local function count_down()
  local second = math.max(leaves_at - zr.Game.Instance.ServerTime, 0)
  if second == shown_second then return end
  shown_second = second
  Widgets.Text(window, "LeaveButton", Texts.Get("VISIT_LEAVE", second))
end

function Result.ctor(owner) window = owner end

function Result.InitUI()
  slots = Widgets.Copies(window, "Reward")
  Widgets.OnClick(window, "LeaveButton", function() InstanceHelper.ExitInstance() end)
end

function Result.ResetUI()
  local result, is_won = Visit.Result, Visit.IsWon()
  Widgets.Const(window, "Title", is_won and "VISIT_WON" or "VISIT_LOST")
  Widgets.Text(window, "Words", Texts.Get(is_won and "VISIT_WON_TEXT" or "VISIT_LOST_TEXT", Visit.Clock((result.end_time - result.start_time) // 1000)))
  Widgets.Find(window, "MarkHint"):SetActive(is_won)
  for place = 1, BEST_MARK do
    Widgets.Find(Widgets.Find(window, "Mark" .. place), "Lit"):SetActive(place <= zr.InstanceManager.Instance.InstanceMark)
  end

  local rewards = result.rewards or {}
  slots:Show(#rewards, function(slot, place)
    Slots.Fill(zr.ui.UIItemNewSlot.Bind(slot), Goods.Of(rewards[place].gid, { num = rewards[place].num }), true)
  end)

  leaves_at, shown_second = result.end_time // 1000 + zr.InstanceManager.Instance.InstanceInfo.mResultCountDown, nil
  listener:Off()
  listener:EachFrame(count_down)
  count_down()
end

function Result.HideUI() listener:Off() end

function Result.Destroy() listener:Off() end

return Result
