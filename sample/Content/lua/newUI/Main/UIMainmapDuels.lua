-- How the player meets other players: the button that changes his mode, and the marker of who attacks him.

local Events = require("System.Events")
local RoleLuaHelper = require("Managers.RoleLuaHelper")
local Server = require("System.Server")
local Widgets = require("System.Widgets")

local PEACE, ALL_BUT_TEAM = zr.GameConst.PK_MODE_PEACE, zr.GameConst.PK_MODE_FRIENDLY
local PLAIN, GLOWING = Hearth.Color(1, 1, 1, 1), Hearth.Color(1, 0.78, 0.4, 1)
local CHANGES = {
  "CE_LOCALPLAYER_CREATED",
  "CE_ACTOR_LEVEL_UPDATE",
  "CE_CHANGE_LOCALPLAYER_PKMODE",
  "CE_CHANGE_LOCALPLAYER_IN_PK_AREA",
  "CE_CHANGE_LOCALPLAYER_IN_SAFE_AREA",
}

local window, listener, attacker
local Duels = {}

local function rules() return zr.PKModeManagerEx.Instance end

-- Newcomers get no choice yet, and a fighting ground sets the mode itself.
local function may_choose()
  return zr.LocalPlayerManager.Instance.Level >= rules().PKProtectionLv and rules():IsInAttackArea() and not rules().IsInPKArea
end

local function show_mode()
  local is_peaceful = rules().PKMode == PEACE
  local button = Widgets.Find(window, "DuelButton")
  button:SetActive(may_choose())
  Widgets.Get(button, "Disc", "Image").Color = is_peaceful and PLAIN or GLOWING
  Widgets.Const(button, "Text", is_peaceful and "DUELS_BEGIN" or "DUELS_END")
end

-- The server confirms the mode, or refuses it.
local function change_mode()
  Server.Send("C2SPlayerPkMode", { mode = rules().PKMode == PEACE and ALL_BUT_TEAM or PEACE })
end

local function mark(id)
  attacker = zr.ActorManager.Instance:GetActor(id)
  local marker = Widgets.Find(window, "AttackerMark")
  marker:SetActive(attacker ~= nil)
  if not attacker then return end
  Widgets.Get(marker, "SysIcon", "Image").Sprite =
    RoleLuaHelper.Portrait(window, attacker.VocationID, attacker.SexType, RoleLuaHelper.HairOf(attacker))
  Widgets.Text(marker, "Text", attacker.UserName)
end

local function choose_attacker()
  local player = zr.Game.Instance:GetLocalPlayer()
  if player and attacker then player.AttackCtrl.CurSelectActor = attacker:GetActorComp() end
end

function Duels.ctor(part)
  window, listener = part.Window, Events.Listener()
end

function Duels.InitBehaviour()
  Widgets.OnClick(window, "DuelButton", change_mode)
  Widgets.OnClick(window, "AttackerMark", choose_attacker)
  listener:OnAny(CHANGES, show_mode)
  listener:On("EC_ACTOR_UNDER_ATTACK_CHANGE", mark)
  listener:On("CE_START_SWITCHSCENE", function() mark(0) end)
end

function Duels.EnableBehaviour(is_enabled)
  if is_enabled then show_mode() end
end

function Duels.DestroyBehaviour()
  listener:Off()
end

return Duels
