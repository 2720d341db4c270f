-- Runs once in a fresh state, before any script: removes everything unsafe and connects C# classes to Lua.
--
-- A C# function cannot raise a Lua error, since the jump would cross C# frames. It returns FAILED and a text
-- instead, and the code here raises the error.
local FAILED, find_module, warn_of_missing = ...
local error, load, next, tostring, type = error, load, next, tostring, type
local find, getinfo, traceback = string.find, debug.getinfo, debug.traceback

local function checked(first, ...)
  if first == FAILED then error((...), 0) end
  return first, ...
end

local function guard(call)
  return function(...) return checked(call(...)) end
end

-- Picks the parts of the standard library that scripts keep: nothing that gives access to files, processes or
-- native code, and no compiled chunks, which Lua would run unchecked.
local function pick(from, names)
  local picked = {}
  for name in names:gmatch("%S+") do picked[name] = from[name] end
  return picked
end

local safe = pick(_G, [[
  _G _VERSION assert collectgarbage error getmetatable ipairs next pairs pcall print rawequal rawget rawlen rawset
  select setmetatable tonumber tostring type xpcall coroutine math string table utf8
]])
safe.os = pick(os, "clock date difftime time")
safe.debug = pick(debug, "traceback")
safe.string.dump = nil

for name in next, _G do _G[name] = safe[name] end

function _G.load(chunk, name, _, ...) return load(chunk, name, "t", ...) end

local loaded = {}
package = { loaded = loaded }

function require(name)
  local module = loaded[name]
  if module ~= nil then return module end

  local run = checked(find_module(name))
  if not run then error("module '" .. tostring(name) .. "' not found", 2) end

  module = run(name)
  if module == nil then module = true end
  loaded[name] = module
  return module
end

-- Creates the metatable for a class's objects, or for the class itself.
-- find(name) describes a member: "method" and a function, "constant" and a value, or "variable" and the functions
-- that get and set it. Results are kept, so C# is called once for each name.
-- item and set_item access elements; most classes have neither. Setters get object, name and value.
local function new_metatable(find, item, set_item)
  local constants, getters, setters = {}, {}, {}

  local function learn(name)
    local kind, first, second = checked(find(name))
    if kind == "method" then
      constants[name] = guard(first)
    elseif kind == "constant" then
      constants[name] = first
    end
    getters[name] = kind == "variable" and first or false
    setters[name] = kind == "variable" and second or false
    return kind ~= nil
  end

  local function read(object, name)
    local constant = constants[name]
    if constant ~= nil then return constant end

    local get = getters[name]
    if get then
      local value, text = get(object)
      if value == FAILED then error(text, 0) end
      return value
    end
    if get == nil and type(name) == "string" then
      if not learn(name) and not item then
        local caller = getinfo(2, "Sl")
        warn_of_missing(object, name, caller.short_src .. ":" .. caller.currentline)
      end
      return read(object, name)
    end
    return item and (checked(item(object, name)))
  end

  local function write(object, name, value)
    local set = setters[name]
    if set == nil and type(name) == "string" then
      learn(name)
      set = setters[name]
    end
    set = set or set_item
    if not set then error("cannot set '" .. tostring(name) .. "' of " .. tostring(object), 2) end
    checked(set(object, name, value))
  end

  return { __metatable = false, __index = read, __newindex = write }
end

-- Iterates over a copy of a collection, so that the loop may change it.
local function new_pairs(copy)
  return function(collection)
    local keys, values, count = checked(copy(collection))
    local i = 0
    return function()
      i = i + 1
      if i <= count then return keys[i], values[i] end
    end
  end
end

-- An error that came through C# already has a traceback.
local function explain(message)
  message = tostring(message)
  return find(message, "stack traceback:", 1, true) and message or traceback(message, 2)
end

local function index(table, key)
  return table[key]
end

local function keys(table)
  local found = {}
  for key in next, table do found[#found + 1] = key end
  return found
end

return guard, new_metatable, new_pairs, explain, index, keys
