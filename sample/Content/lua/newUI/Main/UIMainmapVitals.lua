-- The player on the main display: portrait, level, name, life, energy and experience.

local Events = require("System.Events")
local RoleLuaHelper = require("Managers.RoleLuaHelper")
local Widgets = require("System.Widgets")

local CHARACTER = zr.GameConst.SYS_OPEN_ROLE

local window, listener, life, life_text, energy
local Vitals = {}

local function share(value, most)
  return most > 0 and value / most or 0
end

local function show_bars()
  local own = zr.LocalPlayerManager.Instance.LocalActorAttribute
  local player = zr.Game.Instance:GetLocalPlayer()
  local now, most = own.HP, own.HPMax
  if player then now, most = player.CurLife, player.FullLife end
  life.Value = share(now, most)
  life_text.Text = ("%d / %d"):format(math.min(now, most), most)
  energy.Value = share(own.MP, own.MPMax)
end

local function show_all()
  local manager = zr.LocalPlayerManager.Instance
  local own = manager.LocalActorAttribute
  Widgets.Text(window, "PlayerName", own.Name)
  Widgets.Get(window, "Experience", "Slider").Value = share(manager.Exp, manager.ExpMax)
  show_bars()

  local player = zr.Game.Instance:GetLocalPlayer()
  if not player then return end
  local picture = RoleLuaHelper.Portrait(window, own.Vocation, player.SexType, RoleLuaHelper.HairOf(player))
  Widgets.Get(window, "Portrait", "zr.UIRoleHeadWidget"):SetRoleHeadItem(picture, 0, own.Level, false, function()
    zr.RouterManager.Instance:GenericGoToSysWindow(CHARACTER)
  end)
end

function Vitals.ctor(part)
  window = part.Window
  listener = Events.Listener()
end

function Vitals.InitBehaviour()
  life = Widgets.Get(window, "Life", "Slider")
  life_text = Widgets.Get(window, "LifeText", "Label")
  energy = Widgets.Get(window, "Energy", "Slider")
  listener:OnAny({ "CE_LOCAL_PLAYER_HP_CHANGED", "CE_LOCAL_PLAYER_MP_CHANGED" }, show_bars)
  listener:OnAny({ "CE_LOCALPLAYER_CREATED", "CE_ACTOR_BASEINFO_UPDATE", "CE_ACTOR_LEVEL_UPDATE", "CE_LOCALPLAYER_EXP_ADDED" }, show_all)
end

function Vitals.EnableBehaviour(is_enabled)
  if is_enabled then show_all() end
end

function Vitals.DestroyBehaviour()
  listener:Off()
end

return Vitals
