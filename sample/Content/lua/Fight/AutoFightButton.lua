-- The button that lets the role fight alone. It glows while the role does so.

local Events = require("System.Events")
local Widgets = require("System.Widgets")

local SYSTEM = zr.GameConst.SYS_AUTO_FIGHT
local PLAIN, GLOWING = Hearth.Color(1, 1, 1, 1), Hearth.Color(1, 0.78, 0.4, 1)
local CHANGES = { "UPDATE_AUTO_BATTLE_UI", "CE_LOCALPLAYER_CREATED", "CE_SYS_CONFIG_INIT", "CE_SYS_OPEN" }

local AutoFightButton = class()

local function switch()
  local instance = zr.InstanceManager.Instance
  local is_on = not instance.IsAutoFighting
  if is_on then zr.TargetPathManager.Instance:StopPlayerAndReset(false, true) end
  instance:SetOnHook(is_on)
end

function AutoFightButton:Init(object)
  self.button = object.Transform:Find("Button")
  self.listener = Events.Listener()
  self.listener:OnAny(CHANGES, function() self:Refresh() end)
  Widgets.OnClick(object.Transform, "Button", switch)
  self.listener:On("CE_PC_KEY_AUTO_FIGHT", function()
    local button = self.button.SceneObject
    if button.ActiveInHierarchy and zr.GameInput.Instance:TakeKeyPress(button) then switch() end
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
  self.listener:Off()
end

return AutoFightButton
