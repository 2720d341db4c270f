-- The player's companions. The one that comes along is taught the active skills of its row whenever it appears.

local Events = require("System.Events")
local Server = require("System.Server")

local Companion = {
  owned = {},       -- true by id
  chosen = 0,
  OnChange = nil,   -- set by the window while it is shown
}

local function on_list(message)
  Companion.Reset()
  Companion.chosen = message.id
  for _, pet in ipairs(message.infos) do Companion.owned[pet.id] = true end
  if Companion.OnChange then Companion.OnChange() end
end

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
  Server.On("S2CPetInfo", on_list)
end

function Companion.Reset()
  Companion.owned, Companion.chosen = {}, 0
end

function Companion.Call(id)
  Server.Send("C2SPetChangeSkin", { id = id })
end

return Companion
