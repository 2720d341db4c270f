-- Loads the managers and runs their steps. One that fails is logged and stops none of the others.

local Modules = {}

local loaded = {}

-- Calls a function; a failure is logged under the given name, and gives nil.
function Modules.Try(name, call, ...)
  local ok, result = xpcall(call, debug.traceback, ...)
  if ok then return result end
  GameDebug.LogError(name .. ": " .. tostring(result))
end

function Modules.Load(names)
  for _, name in ipairs(names) do
    local module = Modules.Try(name, require, name)
    if module == true then GameDebug.LogError(name .. " returns nothing, so none of its functions will run") end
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
