-- Fills the card of a skill, which all windows about skills share.

local Tables = require("System.Tables")
local Texts = require("System.Texts")
local Widgets = require("System.Widgets")

local SkillCard = {}

-- Mana and cooldown, as far as the skill has them.
function SkillCard.Costs(skill)
  local row = Tables.Row("data_skill", skill.Sub_id)
  if not row then return "" end

  local costs = {}
  local mana, seconds = tonumber(row.cost) or 0, zr.CooldownManager.Instance:GetCD(skill.Sub_id) / 1000
  if mana > 0 then costs[#costs + 1] = Texts.Get("SKILL_COST_MANA", mana) end
  if seconds >= 1 then costs[#costs + 1] = Texts.Get("SKILL_COST_TIME", ("%g"):format(seconds)) end
  return table.concat(costs, "   ")
end

-- skill is an entry of the catalogue of skills; a note takes the place of its costs.
function SkillCard.Fill(window, card, skill, note)
  Widgets.Get(card, "Icon", "Image").Sprite = window:LoadSprite(skill.Icon)
  Widgets.Text(card, "Name", skill.Name)
  Widgets.Text(card, "Costs", note or SkillCard.Costs(skill))
  Widgets.Text(card, "About", skill.Desc)
end

function SkillCard.Catalogue()
  return zr.DBManager.Instance:GetDB("DBDataAllSkill")
end

return SkillCard
