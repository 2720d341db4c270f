-- Lists the systems behind one button of the main display. It is shown with the id of the button's system, and with a list that holds the button.

local Widgets = require("System.Widgets")

local window
local entries = {}
local Entry = {}

local function close()
  Widgets.Close(window)
end

local function add_entry(id)
  local system = zr.SysConfigManager.Instance:GetSysConfigById(id)
  local entry = zr.ui.wui.UIHelper.InstUIObject(window:FindChild("Entry"))
  entry.Name = tostring(id)
  entry:SetActive(true)
  Widgets.Text(entry, "Text", system.BtnText)
  Widgets.Get(entry, "SysIcon", "Image").Sprite = window:LoadSprite(system.BtnSprite)
  entry:GetComponent("zr.ui.LockIcon"):SetSystemId(id)
  entry:GetComponent("Button").Clicked:Add(function() zr.RouterManager.Instance:GenericGoToSysWindow(id) end)
  entries[#entries + 1] = entry
end

function Entry.ctor(owner)
  window = owner
end

function Entry.InitUI()
  Widgets.OnClick(window, "Outside", close)
end

function Entry.ResetUI()
  for _, entry in ipairs(entries) do Hearth.EngineObject.DestroyNow(entry) end
  entries = {}
  if not window.ShowParam or window.ShowParam.Length < 2 then return end
  for _, id in pairs(zr.SysConfigManager.Instance:GetSysConfigById(window.ShowParam[0]).DropDown) do add_entry(id) end

  local anchor = window:FindChild("Anchor").Transform
  for _, button in pairs(window.ShowParam[1]) do
    local place = button.Transform.Position
    anchor.Position = Hearth.Vector3(place.X, place.Y, anchor.Position.Z)
  end
end

return Entry
