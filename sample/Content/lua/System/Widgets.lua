-- Short ways to the widgets of a window. Names are searched in the whole window, or below the given object.

local Texts = require("System.Texts")

local Widgets = {}

local UIHelper = zr.ui.wui.UIHelper
local UIManager = zr.ui.wui.UIManager

-- Finds an object by its name. It must exist.
function Widgets.Find(root, name)
  if IsNull(root) then error("there is no window to look for " .. name .. " in", 2) end
  local object = UIHelper.FindChild(root, name)
  if IsNull(object) then error("there is no widget " .. name, 2) end
  return object
end

-- A component by its class.
function Widgets.Get(root, name, class)
  return Widgets.Find(root, name):GetComponent(class)
end

-- Writes the text of a label, or of the label "Text" that most widgets have.
function Widgets.Text(root, name, text)
  if text == nil then error("there is no text for the widget " .. name, 2) end
  local object = Widgets.Find(root, name)
  local label = object:GetComponent("Label") or Widgets.Get(object, "Text", "Label")
  label.Text = text
end

-- Writes a text of the tables into a label, in the player's language. Texts that never change can have a Kiln.KeyedText instead.
function Widgets.Const(root, name, key)
  Widgets.Text(root, name, Texts.Get(key))
end

function Widgets.OnClick(root, name, action)
  Widgets.Get(root, name, "Button").Clicked:Add(action)
end

-- A window is closed in the way that it was shown: the first for ShowWindow, the second for ShowSysWindow.
function Widgets.Close(window) UIManager.Instance:CloseWindow(window.mWndName) end

function Widgets.CloseSystem(window) UIManager.Instance:CloseSysWindow(window.mWndName) end

-- Lets the CloseButton of a system's window close it.
function Widgets.Closes(window)
  Widgets.OnClick(window, "CloseButton", function() Widgets.CloseSystem(window) end)
end

-- Copies of a hidden widget, named like it and numbered from 1. prepare(copy, place) sees each new one once;
-- copies:Show(count, fill) shows so many and calls fill(copy, place) for each.
function Widgets.Copies(root, name, prepare)
  local model = Widgets.Find(root, name)
  local copies, shown = {}, 0

  local function make(place)
    local copy = UIHelper.InstUIObject(model)
    copy.Name = name .. place
    copy.Transform:SetParent(model.Transform.Parent, false)
    if prepare then prepare(copy, place) end
    return copy
  end

  function copies:Show(count, fill)
    for place = math.min(count, shown) + 1, math.max(count, shown) do
      self[place] = self[place] or make(place)
      self[place]:SetActive(place <= count)
    end
    shown = count
    for place = 1, count do fill(self[place], place) end
  end

  return copies
end

return Widgets
