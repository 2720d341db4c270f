-- Rows of the configuration tables. They have all columns of their table, so asking for another one is an error.

local Tables = {}

local DATABASE = "data"
local rows = {}

local function strict(name)
  return { __index = function(_, column) error(("%s has no column %s"):format(name, column), 2) end }
end

-- The row with this id, or nil. It is read once.
function Tables.Row(name, id)
  local known = rows[name]
  if not known then
    known = {}
    rows[name] = known
  end

  if known[id] == nil then
    local statement = ("SELECT * FROM %s WHERE id = %d"):format(name, id)
    local row = zr.LuaSqliteUtility.GetFirstRow(DATABASE, name, statement)
    known[id] = next(row) ~= nil and setmetatable(row, strict(name))
  end
  return known[id] or nil
end

-- All rows, as a list.
function Tables.All(name)
  local all, strictness = zr.LuaSqliteUtility.GetAllRows(DATABASE, name, "SELECT * FROM " .. name), strict(name)
  for _, row in ipairs(all) do setmetatable(row, strictness) end
  return all
end

return Tables
