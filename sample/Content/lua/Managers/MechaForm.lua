-- The walking kiln: who may become one, and what is on its buttons.

local Events = require("System.Events")
local ItemMgr = require("Managers.ItemMgr")
local Tables = require("System.Tables")

local BRICK = 3124 -- the goods that bring the form
local WITH_EFFECT = 1

local MechaForm = {}

-- The button that enters the form waits for SKILL_SHIFT_UPDATE. In another shape it has a skill already.
function CheckShowHenshinBtn()
  if ItemMgr.Count(BRICK) > 0 and not zr.SkillManager.Instance.ShapeShifted then
    Events.FireWith("SKILL_SHIFT_UPDATE")
  end
end

function MechaForm.Start()
  Events.Listener():OnAny({ "CE_NORMAL_BAG_UPDATE", "CE_LOCALPLAYER_CREATED" }, CheckShowHenshinBtn)
end

-- An entry of a brief's mecha parts: the part, and whether its effect shows.
function ConvertPartsShowState(part, state)
  return part, state == WITH_EFFECT
end

function GetSkillIdBySlotPos(slot)
  for _, skill in ipairs(Tables.All("data_all_skill")) do
    if skill.fixed_key_pos == slot then return skill.sub_id end
  end
end

return MechaForm
