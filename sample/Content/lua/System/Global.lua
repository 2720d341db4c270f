-- What every script may use without asking for it. Runs before all others.

class = require("System.Class")

-- Nothing, or an engine object that was destroyed.
IsNull = zr.CommonTool.IsNull
