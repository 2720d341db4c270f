-- Where some of the systems lead: to windows, people and beasts of this world.

local Events = require("System.Events")
local Shop = require("Managers.Shop")
local Texts = require("System.Texts")

local SystemRoutes = {}

local Const = zr.GameConst
local MOUNTS, CRAQUELURE = Const.SYS_OPEN_RIDE, Const.SYS_OPEN_WORLD_BOSS
local TEAHOUSE, FERRY, FIRST_STEPS, FORGE = 302, 303, 304, 305 -- rows of sys_config
local VILLAGE, SHARDLANDS = 1001, 1003
local OSK, LUMA, OLD_CRAQUELURE = 4, 5, 2101
local FIRST_MOUNT = 1

local function route(system, go)
  zr.RouterManager.Instance:RegisterRouterById(system, function()
    local is_open = zr.SysConfigManager.Instance:CheckSysHasOpened(system, true)
    if is_open then go() end
    return is_open
  end)
end

local function show(window)
  return function() zr.ui.wui.UIManager.Instance:ShowSysWindow(window) end
end

-- An instance can only be left by its way out.
local function outing(go)
  return function()
    if not zr.SceneHelp.Instance.IsInInstance then return go() end
    Texts.Notify("INSTANCE_CAN_NOT_SWITCH_WILD_INSTANCE")
  end
end

local function visit(person)
  return outing(function() zr.TargetPathManager.Instance:GoToNpcPos(VILLAGE, person, nil, 0) end)
end

function SystemRoutes.Start()
  route(Const.SYS_OPEN_ROLE, show("UIPlayerPropertyWindow"))
  route(Const.SYS_OPEN_CHARGE, show("UIChargeWindow"))
  route(Const.SYS_OPEN_TEAM, show("UITeamWindow"))
  route(Const.SYS_OPEN_WORLD_MAP, show("UIWorldMapWindow"))
  route(FORGE, function() Shop.Open(Shop.CORRA) end)
  route(MOUNTS, show("UIMountWindow"))
  route(TEAHOUSE, visit(LUMA))
  route(FERRY, visit(OSK))
  route(CRAQUELURE, outing(function()
    if zr.ActivityHelper.IsActivityOpen(CRAQUELURE, true) then
      zr.TargetPathManager.Instance:GoToMonsterPos(SHARDLANDS, OLD_CRAQUELURE, nil)
    end
  end))
  route(FIRST_STEPS, function()
    local text = Texts.Get("FIRST_STEPS_TEXT")
    if zr.Const.IsPCRelease then text = text .. "\n" .. Texts.Get("FIRST_STEPS_KEYS") end
    zr.ui.UIWidgetHelp.Instance:ShowNoticeDlg(text, nil, nil)
  end)

  -- The mounts' ceremony waits for a first mount, and the story waits for the ceremony.
  Events.Listener():On("CE_SYS_OPEN_NOTIFY", function(system)
    local player = zr.LocalPlayerManager.Instance
    if system == MOUNTS and player.FristGetNewMountId == 0 then player.FristGetNewMountId = FIRST_MOUNT end
  end)
end

return SystemRoutes
