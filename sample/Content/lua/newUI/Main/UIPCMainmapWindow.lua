-- The edition for computers has the same main display.

return require("newUI.UIMainmapWindow")
