-- The card that takes the task bar's place in an instance: the phase, how far it is, and the time that is left.
-- A tap on it switches auto-fight.

local Events = require("System.Events")
local Texts = require("System.Texts")
local Visit = require("Instance.Visit")
local Widgets = require("System.Widgets")

local window, card, shown_second
local listener = Events.Listener()
local PhaseCard = {}

local function refresh()
  local instance, id = zr.InstanceManager.Instance, zr.SceneHelp.Instance.CurSceneID
  local phase = not Visit.Result and zr.DBInstancePhase.Instance:GetInstancePhaseInfo(id, instance.InstancePhase)
  card:SetActive(phase and true or false)
  if not phase then return end

  local done, aim = instance.InstancePhaseProgress, phase.TargetNum
  Widgets.Text(card, "PhaseName", phase.Desc)
  Widgets.Text(card, "PhaseTips", phase.Tips)
  Widgets.Text(card, "PhaseCount", Texts.Get("PHASE_COUNT", phase.Phase, zr.DBInstancePhase.Instance:GetInstancePhaseCount(id)))
  Widgets.Text(card, "Beaten", ("%d/%d"):format(done, aim))
  Widgets.Get(card, "PhaseBar", "Slider").Value = done / math.max(aim, 1)
  Widgets.Text(card, "TimeLeft", Visit.EndTime and Visit.Clock(Visit.EndTime - zr.Game.Instance.ServerTime) or "")
  Widgets.Text(card, "Mendings", Visit.RevivalsLeft and Texts.Get("PHASE_MENDINGS", Visit.RevivalsLeft) or "")
  Widgets.Const(card, "PhaseHint", instance.IsAutoFighting and "PHASE_HINT_FIGHTING" or "PHASE_HINT_TAP")
end

local function count_down()
  local second = Visit.EndTime and zr.Game.Instance.ServerTime
  if second == shown_second then return end
  shown_second = second
  refresh()
end

function PhaseCard.ctor(part) window = part.Window end

function PhaseCard.InitBehaviour()
  card = window:FindChild("PhaseSheet")
  card:GetComponent("Button").Clicked:Add(function()
    zr.InstanceManager.Instance.IsAutoFighting = not zr.InstanceManager.Instance.IsAutoFighting
    refresh()
  end)
end

function PhaseCard.EnableBehaviour(on)
  listener:Off()
  if not on then return end

  listener:On("CE_INSTANCE_PHASE_CHANGED", refresh)
  listener:On("CE_INSTANCE_PHASE_PROGRESS_CHANGED", refresh)
  listener:EachFrame(count_down)
  refresh()
end

function PhaseCard.DestroyBehaviour() listener:Off() end

return PhaseCard
