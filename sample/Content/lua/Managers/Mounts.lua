-- The player's mounts. The button "Ride" calls the chosen one.

local Server = require("System.Server")

local Mounts = {
  owned = {},       -- true by id
  chosen = 0,
  OnChange = nil,   -- set by the window while it is shown
}

-- The kind of skin that mounts are.
local MOUNT = 1

local function change()
  if Mounts.OnChange then Mounts.OnChange() end
end

function Mounts.Start()
  Server.On("S2CGrowNewSkin", function(message)
    if message.type ~= MOUNT then return end
    for _, id in ipairs(message.skin_list) do Mounts.owned[id] = true end
    change()
  end)
  Server.On("S2CGrowUseSkin", function(message)
    if message.type ~= MOUNT then return end
    Mounts.chosen = message.skin
    change()
  end)
end

function Mounts.Reset()
  Mounts.owned, Mounts.chosen = {}, 0
end

function Mounts.Call(id)
  Server.Send("C2SGrowUseSkin", { type = MOUNT, skin_id = id })
end

return Mounts
