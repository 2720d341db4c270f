-- Loads the managers and runs their steps. One that fails is logged and stops none of the others.

local Modules = {}

local loaded = {}

-- The steps that "System.Main" runs, by what people also write.
local STEPS = { start = "Start", update = "Update", reset = "Reset" }

local function check(name, module)
  if module == true then return GameDebug.LogError(name .. " returns nothing, so none of its functions will run") end
  for wrong, step in pairs(STEPS) do
    if type(module) == "table" and module[wrong] then GameDebug.LogError(("%s.%s will not run; it must be %s"):format(name, wrong, step)) end
  end
end

-- Calls a function; a failure is logged under the given name, and gives nil.
function Modules.Try(name, call, ...)
  local ok, result = xpcall(call, debug.traceback, ...)
  if ok then return result end
  GameDebug.LogError(name .. ": " .. tostring(result))
end

function Modules.Load(names)
  for _, name in ipairs(names) do
    local module = Modules.Try(name, require, name)
    check(name, module)
    loaded[#loaded + 1] = { name = name, module = module }
  end
end

-- Calls the function of a step in every module that has one.
function Modules.Run(step, ...)
  for _, entry in ipairs(loaded) do
    local call = type(entry.module) == "table" and entry.module[step]
    if call then Modules.Try(entry.name, call, ...) end
  end
end

return Modules
