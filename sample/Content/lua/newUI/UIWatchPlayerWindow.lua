-- The card of another player who is in view. Its one parameter is his uuid.

local RoleLuaHelper = require("Managers.RoleLuaHelper")
local Texts = require("System.Texts")
local Widgets = require("System.Widgets")

local window
local Watch = {}

local function close() Widgets.Close(window) end

function Watch.ctor(owner) window = owner end

function Watch.InitUI() Widgets.OnClick(window, "CloseButton", close) end

function Watch.ResetUI()
  local uuid = window.ShowParam[0]
  local seen = InstanceHelper.GetCurAoiWildPlayerInfo(uuid)
  local player = seen and seen.Actor
  if not player then return close() end

  local brief = seen.Info
  Widgets.Text(window, "Title", player.UserName)
  Widgets.Text(window, "Kind", Texts.Get("WATCH_PLAYER_KIND", player.Name, brief.level))
  Widgets.Text(window, "Value", ("%d"):format(brief.battle_power))
  Widgets.Get(window, "Portrait", "zr.UIRoleHeadWidget"):SetRoleHeadItem(
    RoleLuaHelper.Portrait(window, brief.rid, brief.gender, RoleLuaHelper.HairIn(brief.shows)))
end

return Watch
