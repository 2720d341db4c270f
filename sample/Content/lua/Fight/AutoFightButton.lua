-- The button that lets the role fight alone. It glows for as long as it does.

local Listeners = require("System.Listeners")
local Widgets = require("System.Widgets")

local SYSTEM = 527
local PLAIN, GLOWING = Hearth.Color(1, 1, 1, 1), Hearth.Color(1, 0.78, 0.4, 1)

local AutoFightButton = class()

function AutoFightButton:Init(object)
  self.button = object.Transform:Find("Button")
  local function refresh() self:Refresh() end
  self.listeners = Listeners.New {
    UPDATE_AUTO_BATTLE_UI = refresh, CE_LOCALPLAYER_CREATED = refresh, CE_SYS_CONFIG_INIT = refresh, CE_SYS_OPEN = refresh,
  }
  self.listeners:Switch(true)
  Widgets.OnClick(object.Transform, "Button", function()
    local instance = zr.InstanceManager.Instance
    local is_on = not instance.IsAutoFighting
    if is_on then zr.TargetPathManager.Instance:StopPlayerAndReset(false, true) end
    instance:SetOnHook(is_on)
  end)
  self:Refresh()
end

function AutoFightButton:Refresh()
  local is_on = zr.InstanceManager.Instance.IsAutoFighting
  self.button.SceneObject:SetActive(zr.SysConfigManager.Instance:CheckSysHasOpened(SYSTEM, false))
  Widgets.Get(self.button, "Disc", "Image").Color = is_on and GLOWING or PLAIN
  Widgets.Const(self.button, "Text", is_on and "AUTO_FIGHT_STOP" or "AUTO_FIGHT_START")
end

function AutoFightButton:OnDestroy()
  self.listeners:Switch(false)
end

return AutoFightButton
