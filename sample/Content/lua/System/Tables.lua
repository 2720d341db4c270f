-- Rows of the configuration tables.

local Tables = {}

local DATABASE = "data"
local rows = {}

-- The row with this id, or nil. It is read once.
function Tables.Row(name, id)
  local known = rows[name]
  if not known then
    known = {}
    rows[name] = known
  end

  local row = known[id]
  if row == nil then
    local statement = ("SELECT * FROM %s WHERE id = %d"):format(name, id)
    row = zr.LuaSqliteUtility.GetFirstRow(DATABASE, name, statement)
    if next(row) == nil then row = false end
    known[id] = row
  end
  return row or nil
end

-- All rows, as a list.
function Tables.All(name)
  return zr.LuaSqliteUtility.GetAllRows(DATABASE, name, "SELECT * FROM " .. name)
end

return Tables
