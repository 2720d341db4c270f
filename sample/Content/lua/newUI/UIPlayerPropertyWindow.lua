-- The player's figure, and what there is to know about it.

local Events = require("System.Events")
local ItemMgr = require("Managers.ItemMgr")
local RoleLuaHelper = require("Managers.RoleLuaHelper")
local Slots = require("Goods.Slots")
local Widgets = require("System.Widgets")

local PLACES = 4
local PREVIEW_LAYER = 21
local ATTRIBUTES = { 1000, 1003, 1004, 1007, 1005, 1006, 1008 }

local window, rows, power
local listener = Events.Listener()
local Character = {}

local function figure() return Widgets.Get(window, "Figure", "UIModelWithSceneHelper").Instance end

local function role() return zr.LocalPlayerManager.Instance.LocalActorAttribute end

local function show_head()
  local player = zr.Game.Instance:GetLocalPlayer()
  if not player then return end
  local picture = RoleLuaHelper.Portrait(window, role().Vocation, player.SexType, RoleLuaHelper.HairOf(player))
  Widgets.Get(window, "Head", "zr.UIRoleHeadWidget"):SetRoleHeadItem(picture, 0, role().Level, false, nil)
  Widgets.Text(window, "RoleName", zr.TextHelper.PlainName(role().Name))
end

local function show_worn()
  for place = 1, PLACES do Slots.Fill(Slots.Get(window, "Place" .. place), ItemMgr.Worn(place), true) end
end

local function show_attributes()
  local known = {}
  for _, id in ipairs(ATTRIBUTES) do known[#known + 1] = role().Attribute:GetAttr(id) end
  rows:Show(#known, function(row, place)
    Widgets.Text(row.Transform, "Name", known[place].OrigName)
    Widgets.Text(row.Transform, "Value", known[place].ValuesFormat)
  end)

  -- The number can only roll upwards.
  local now = role().BattlePower
  Widgets.Get(window, "Power", "UIRollNumWidget"):Show(math.min(power, now), now, 1)
  power = now
end

-- Brings the companions to the figure, which has moved since it was created. What the figure puts on later takes its layer.
local function bring_company(figure_actor)
  figure_actor.mAvatarCtrl:SetLayer(PREVIEW_LAYER)
  figure_actor.mAvatarCtrl:ResetAllFlyActorItem()
end

function Character.ctor(owner) window, power = owner, 0 end

function Character.InitUI()
  Widgets.Closes(window)
  rows = Widgets.Copies(window, "Attribute")
end

function Character.ResetUI()
  local follows_player, is_ui_model, hidden = true, true, false
  figure():LoadLocalPlayerAsync(zr.Game.Instance:GetLocalPlayer(), bring_company, follows_player, is_ui_model, nil, hidden)
  listener:Off()
  listener:On("CE_BAG_UPDATE", show_worn)
  listener:On("EC_PLAYER_ATTRS_UPDATE", show_attributes)
  show_head()
  show_worn()
  show_attributes()
end

function Character.HideUI()
  listener:Off()
  figure():UnspawnModel()
end

function Character.Destroy() listener:Off() end

return Character
