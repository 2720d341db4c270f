-- The skill bar's own script. The buttons of the skills work by themselves; this script changes the target, answers
-- for locked slots, and clears the bar for the skills of another shape.

local Events = require("System.Events")
local Texts = require("System.Texts")
local Widgets = require("System.Widgets")

local ATTACK, LAST_SKILL, DODGE, MECHA = 1, 5, 12, 17

local SkillBar = class()

function SkillBar:Init(object)
  local function change_target() Events.Fire("CE_CHANGE_LOCKTARGET") end
  Widgets.OnClick(object.Transform, "TargetButton", change_target)
  self.listener = Events.Listener()
  self.listener:On("CE_PC_KEY_CHANGE_LOCK_ACTOR", function()
    if zr.GameInput.Instance:TakeKeyPress(Widgets.Find(object, "TargetButton")) then change_target() end
  end)

  for slot = ATTACK + 1, LAST_SKILL do
    Widgets.OnClick(object.Transform:Find(tostring(slot)), "SkillLock", function() Texts.Notify("SKILL_SLOT_LOCKED_TIP") end)
  end

  -- A beast's shape attacks with the first button; the mecha form has buttons of its own.
  local function show(slot, is_shown) object.Transform:Find(tostring(slot)).SceneObject:SetActive(is_shown) end
  local function show_slots(from, is_shown)
    for slot = from, LAST_SKILL do show(slot, is_shown) end
  end
  -- The mecha's button switches itself on and off, so in a beast's shape it is only made unseen.
  local mecha = object.Transform:Find(tostring(MECHA)).SceneObject:GetComponent("CanvasGroup")
  self.listener:On("CE_SHAPE_SHIFT_BEGIN", function(actor_id)
    mecha.Alpha = actor_id == zr.Game.Instance:GetLocalPlayer().ActorId and 1 or 0
    show_slots(ATTACK + 1, false)
    show(DODGE, false) -- after the change of shape, the dodge shows itself again
  end)
  self.listener:On("CE_MECHA_SHAPE_SHIFT_BEGIN", function() show_slots(ATTACK, false) end)
  self.listener:On("CE_SHAPE_SHIFT_END", function()
    show_slots(ATTACK, true)
    mecha.Alpha = 1
  end)
end

function SkillBar:OnDestroy()
  self.listener:Off()
end

return SkillBar
