-- Where modules build their part of a level, such as its people or doors, and remove it before the next one.
--
--   Level.Add { Build = function() ... end, Remove = function() ... end }
--
-- Build runs when scene, level data, navigation mesh and main display are there, before the player is. Play, which a part
-- may have too, runs when the server lets play begin. Remove runs before the scene is torn down, last part first.

local Modules = require("System.Modules")

local Level = {}

local parts = {}
local is_built = false

local function run(part, step)
  if part[step] then Modules.Try("a part of the level", part[step]) end
end

function Level.Add(part)
  parts[#parts + 1] = part
end

function Level.Build()
  is_built = true
  for _, part in ipairs(parts) do run(part, "Build") end
end

function Level.Play()
  for _, part in ipairs(parts) do run(part, "Play") end
end

function Level.Remove()
  if not is_built then return end
  is_built = false
  for i = #parts, 1, -1 do run(parts[i], "Remove") end
end

return Level
