-- Tells of the system that comes next, and hands out its gift once it is open.

local Events = require("System.Events")
local Server = require("System.Server")
local Tables = require("System.Tables")
local Texts = require("System.Texts")
local Widgets = require("System.Widgets")

local window, system
local listener = Events.Listener()
local Forecast = {}

local function name_gifts(reward)
  local names = {}
  for _, row in ipairs(Tables.All("reward")) do
    if row.cid == reward then names[#names + 1] = ("%s × %s"):format(Texts.Translate(Tables.Row("data_goods", row.gid).name), row.num) end
  end
  return Texts.Get("FORECAST_GIFT", table.concat(names, ", "))
end

local function preview_of(system_id)
  for _, preview in ipairs(Tables.All("sys_preview")) do
    if preview.sys_id == system_id then return preview end
  end
end

function Forecast.ctor(owner)
  window = owner
end

function Forecast.InitUI()
  Widgets.OnClick(window, "CloseButton", function() Widgets.Close(window) end)
  Widgets.OnClick(window, "ActionButton", function()
    if zr.SysConfigManager.Instance:CheckSysHasOpened(system.Id, true) then Server.Send("C2SSysPreviewReward", { sys_id = system.Id }) end
  end)
  listener:On("CE_SYS_PREVIEW_REWARD", function(id)
    zr.UINotice.Instance:ShowMessage(name_gifts(preview_of(id).reward_id), false)
    Widgets.Close(window)
  end)
end

function Forecast.Destroy() listener:Off() end

function Forecast.ResetUI()
  system = zr.SysConfigManager.Instance:GetSysConfigById(zr.SysPreviewManager.Instance:GetCurrentSysId())
  if not system then return end
  local preview = preview_of(system.Id)
  Widgets.Text(window, "Headline", Texts.Translate(preview.ui_notice))
  Widgets.Text(window, "Body", Texts.Translate(preview.sys_desc))
  Widgets.Text(window, "Note", name_gifts(preview.reward_id))
  Widgets.Text(window, "Title", system.Title)
  Widgets.Const(window, "ActionButton", system.IsOpened and "FORECAST_TAKE" or "FORECAST_NOT_YET")
  Widgets.Get(window, "ActionButton", "Image").Color = system.IsOpened and Hearth.Color(1, 1, 1, 1) or Hearth.Color(1, 1, 1, 0.55)
  Widgets.Get(window, "Picture", "Image").Sprite = window:LoadSprite(system.BtnSprite)
end

return Forecast
