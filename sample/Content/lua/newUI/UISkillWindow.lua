-- The skills of the player's vocation: what they do and cost, or where they are learned.

local SkillCard = require("Fight.SkillCard")
local Widgets = require("System.Widgets")

local PALE = 0.5

local window, model
local cards = {}
local Skills = {}

local function card(place)
  if not cards[place] then
    cards[place] = zr.ui.wui.UIHelper.InstUIObject(model)
    cards[place].Transform:SetParent(model.Transform.Parent, false)
  end
  return cards[place]
end

function Skills.ctor(owner) window, cards = owner, {} end

function Skills.InitUI()
  Widgets.Closes(window)
  model = Widgets.Find(window, "Card")
end

function Skills.ResetUI()
  local commands = zr.RockCommandSystem.Instance
  local vocation = zr.LocalPlayerManager.Instance.LocalActorAttribute.Vocation
  local place = 0
  for _, skill in pairs(SkillCard.Catalogue():GetAllSkillInfo(zr.DBDataAllSkill.SKILL_TYPE.Active, vocation)) do
    local is_learned = commands:IsLearnedSkill(skill.Id)
    place = place + 1
    card(place):SetActive(true)
    card(place):GetComponent("CanvasGroup").Alpha = is_learned and 1 or PALE
    SkillCard.Fill(window, card(place).Transform, skill, not is_learned and skill.Source or nil)
    Widgets.Find(card(place), "New"):SetActive(commands:IsNewLearnSkill(skill.Id))
    commands:RemoveFromNewLearnSkillList(skill.Id)
  end
end

return Skills
