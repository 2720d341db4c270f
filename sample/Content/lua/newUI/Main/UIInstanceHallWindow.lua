-- The hall of instances. This world has one instance, and Captain Tessera keeps its door.

local Widgets = require("System.Widgets")

local KILN_SYSTEM = zr.GameConst.SYS_OPEN_INSTANCE_HALL
local VILLAGE, TESSERA = 1001, 6

local window
local Hall = {}

function Hall.ctor(owner)
  window = owner
end

function Hall.InitUI()
  local system = zr.SysConfigManager.Instance:GetSysConfigById(KILN_SYSTEM)
  Widgets.Text(window, "Title", system.Title)
  Widgets.Text(window, "Headline", system.Desc)
  Widgets.Get(window, "Picture", "Image").Sprite = window:LoadSprite(system.BtnSprite)
  Widgets.Closes(window)
  Widgets.OnClick(window, "ActionButton", function()
    Widgets.CloseSystem(window)
    zr.TargetPathManager.Instance:GoToNpcPos(VILLAGE, TESSERA, nil, 0)
  end)
end

return Hall
