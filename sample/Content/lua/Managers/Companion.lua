-- Teaches the player's companion the active skills of its row, whenever one appears.

local Events = require("System.Events")

local Companion = {}

local function teach()
  local player = zr.Game.Instance:GetLocalPlayer()
  local pet = player and player:GetPet()
  if not pet then return end

  local own = zr.LocalPlayerManager.Instance
  own:ClearMainPetExSkills()
  for _, skill in pairs(zr.DBManager.Instance:GetDB("DBPet"):GetOnePetInfo(pet.PetId).Skills) do
    own:AddMainPetExSkill(skill.skill_id)
  end
end

function Companion.Start()
  Events.Listener():On("CE_PET_CREATED", teach)
end

return Companion
