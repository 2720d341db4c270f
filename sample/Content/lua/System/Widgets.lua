-- Short ways to the widgets of a window. Names are searched in the whole window, or below the given object.

local Widgets = {}

local UIHelper = zr.ui.wui.UIHelper
local UIManager = zr.ui.wui.UIManager

-- A component by its class; an object of that name must exist.
function Widgets.Get(root, name, class)
  local object = UIHelper.FindChild(root.mUIObject or root, name)
  if IsNull(object) then error("there is no widget " .. name, 2) end
  return object:GetComponent(class)
end

-- Writes the text of a label, or of the label "Text" that most widgets have.
function Widgets.Text(root, name, text)
  local object = UIHelper.FindChild(root.mUIObject or root, name)
  if IsNull(object) then error("there is no widget " .. name, 2) end
  local label = object:GetComponent("Label") or Widgets.Get(object, "Text", "Label")
  label.Text = text
end

-- The same with a text of the tables, in the player's language. Texts that never change can have a Kiln.KeyedText instead.
function Widgets.Const(root, name, key)
  Widgets.Text(root, name, zr.TextHelper.GetConstText(key))
end

function Widgets.OnClick(root, name, action)
  Widgets.Get(root, name, "Button").Clicked:Add(action)
end

-- The close button of a system's window.
function Widgets.Closes(window)
  local name = window.mWndName
  Widgets.OnClick(window, "CloseButton", function() UIManager.Instance:CloseSysWindow(name) end)
end

return Widgets
