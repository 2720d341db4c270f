-- What the command "test_lua RunTestScript" calls: large numbers go into the scripts and back.

local Test = {}

function Test.Testu64(...)
  local numbers = { ... }
  LuaTestMgr.Instance:Testu64(numbers[2], numbers[3])
  zr.DebugCommand.ToProcessCommand("float_tips", { table.concat(numbers, " ") }, nil)
end

return Test
