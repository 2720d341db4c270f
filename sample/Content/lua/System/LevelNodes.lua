-- Nodes of level graphs that are written in Lua: a module "Loom.<class>" with a class in it for each kind.
-- The class's New gets the node's arguments; its Execute or Check answers with a number.

local Modules = require("System.Modules")

local nodes = {}
local last_id = 0

function Main_LoomHotfixInit(is_condition, class_name, arguments)
  last_id = last_id + 1
  -- A node that fails does nothing, and leaves the rest of its graph at work.
  nodes[last_id] = Modules.Try("Loom." .. class_name, function() return require("Loom." .. class_name).New(arguments, is_condition) end)
  return last_id
end

function Main_LoomHotfixFunc(id, method)
  local node = nodes[id]
  local call = node and node[method]
  if method == "OnDestroy" then nodes[id] = nil end
  return call and call(node) or 0
end
