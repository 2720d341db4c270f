-- Shows a skill that has just been learned. "Managers.NewSkills" opens it and tells how far its picture has flown.

local SkillCard = require("Fight.SkillCard")
local Widgets = require("System.Widgets")

local window, skill
local NewSkill = {}

local function part(name) return Widgets.Find(window, name) end

function NewSkill.ctor(owner) window = owner end

function NewSkill.ResetUI()
  skill = SkillCard.Catalogue():GetOneAllSkillInfo(window.ShowParam[0])
  SkillCard.Fill(window, window, skill)
  Widgets.Get(window, "Flyer", "Image").Sprite = window:LoadSprite(skill.Icon)
  part("Panel"):SetActive(true)
  part("Flyer"):SetActive(false)
end

-- share goes from 0 to 1.
function NewSkill.Fly(share)
  local button = zr.SkillHoleManager.Instance:GetSkillGoByHole(skill.OpenHole)
  local from = part("Icon").Transform.Position
  -- An open window hides the button.
  local is_seen = not IsNull(button) and not zr.ui.wui.UIManager.Instance:IsOpeningSysWinExceptMainmapWin()
  part("Panel"):SetActive(false)
  part("Flyer"):SetActive(is_seen)
  if not is_seen then return end

  local to = button.Transform.Position
  local eased = share * share * (3 - 2 * share)
  part("Flyer").Transform.Position = Hearth.Vector3(from.X + (to.X - from.X) * eased, from.Y + (to.Y - from.Y) * eased * share, from.Z)
end

return NewSkill
