-- The button that calls the player's mount and sends it away. It shows once he has a mount.

local Events = require("System.Events")
local InstanceHelper = require("Managers.InstanceHelper")
local Widgets = require("System.Widgets")

local GET_DOWN, GET_UP = 0, 1
local CHANGES = { "CE_MOUNT_RIDE_STATE_CHANGE", "CE_LOCALPLAYER_CREATED" }

local MountButton = class()

local function own_mount()
  local player = zr.Game.Instance:GetLocalPlayer()
  return player and player.mRideCtrl
end

local function get_up_or_down()
  InstanceHelper.Stay()
  local mount = own_mount()
  if mount then zr.LocalPlayerManager.Instance:MountOperate(mount.IsPlayerRiding and GET_DOWN or GET_UP) end
end

function MountButton:Init(object)
  self.button = object.Transform:Find("Button")
  self.listener = Events.Listener()
  self.listener:OnAny(CHANGES, function() self:Refresh() end)
  Widgets.OnClick(object.Transform, "Button", get_up_or_down)
  self:Refresh()
end

function MountButton:Refresh()
  local mount = own_mount()
  self.button.SceneObject:SetActive(mount ~= nil and mount.PlayerUsingMountSkinId ~= 0)
  Widgets.Const(self.button, "Text", mount and mount.IsPlayerRiding and "MOUNT_GET_DOWN" or "MOUNT_GET_UP")
end

function MountButton:OnDestroy()
  self.listener:Off()
end

return MountButton
