-- A task in words: what is to be done now, and what it gives.

local Tables = require("System.Tables")
local Texts = require("System.Texts")

local TaskTexts = {}

local State = zr.GameConst
local ACCENT = "<color=#C7633B>%s</color>"

local function name_of(person) return zr.NpcHelper.GetNpcName(person.SceneId, person.NpcId) end

-- Steps count from 0. The current one also tells how far it is, if it counts more than one deed.
function TaskTexts.Step(task, index)
  local text = task:GetStepFixedDescription(index)
  local aim = task.Define:GetStep(index).ExpectResult
  if aim <= 1 or not task.IsInProgress or index ~= task.CurrentStepIndex then return text end
  return text .. "  " .. ACCENT:format(("<b>%d/%d</b>"):format(math.min(task:GetStepProgressValue(index), aim), aim))
end

-- The next thing to do.
function TaskTexts.Next(task)
  if task.State == State.QUEST_STATE_UNACCEPT then return Texts.Get("TASK_NEXT_LEVEL", task.Define.RequestLevelMin) end

  local person = task.WaitingNpc
  if not person then return task.CurrentStep and TaskTexts.Step(task, task.CurrentStepIndex) or "" end
  if person.NpcId == 0 then return Texts.Get(task.IsDone and "DIALOG_HAND_IN" or "TASK_NEXT_BEGIN") end
  return Texts.Get(task.IsDone and "TASK_NEXT_REPORT" or "TASK_STEP_TALK", name_of(person))
end

-- Lines break only between two rewards.
local function unbroken(text) return (text:gsub(" ", "\u{A0}")) end

-- Goods as the reward table lists them, in one line.
function TaskTexts.Goods(rewards)
  local parts = {}
  for _, reward in pairs(rewards) do
    local name = zr.GoodsHelper.GetGoodsOriginalNameByTypeId(reward.mGID)
    parts[#parts + 1] = unbroken(reward.mNum > 1 and name .. ACCENT:format((" <b>× %d</b>"):format(reward.mNum)) or name)
  end
  return table.concat(parts, ", ")
end

-- The goods, and the skill that the player learns.
function TaskTexts.Rewards(define)
  local text = TaskTexts.Goods(define.RewardInfos)
  local skill = Tables.Row("data_all_skill", define:GetSkillByVocation(0))
  if not skill then return text end
  return text .. ", " .. unbroken(Texts.Get("TASK_NEW_SKILL", ACCENT:format("<b>" .. skill.name .. "</b>")))
end

return TaskTexts
