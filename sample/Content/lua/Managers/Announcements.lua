-- Announcements of the server. Each names a row of the table data_notice and brings the values for its placeholders.
-- The row says where the text is shown.

local Chat = require("Managers.Chat")
local Server = require("System.Server")
local Texts = require("System.Texts")

local Announcements = {}

local function is_meant(notice)
  local level = zr.LocalPlayerManager.Instance.Level
  return level >= notice.MinLv and (notice.MaxLv == 0 or level <= notice.MaxLv)
end

local function announce(id, values)
  local notice = zr.DBManager.Instance:GetDB("DBNotice"):GetNoticeById(id)
  if not notice or not is_meant(notice) then return end

  local text = zr.DBNotice.FillTemplateByContentList(Texts.Translate(notice.Template), values)
  if notice.PlayInWorldChannel or notice.PlayInSystemChannel then Chat.Announce(zr.TextHelper.WithoutMarkup(text)) end
  if notice.PlayInRollingNotice then zr.UINotice.Instance:ShowRollingNotice(text) end
end

function Announcements.Start()
  Server.On("S2CTalkEvtNotice", function(message) announce(message.content_id, message.params) end)
  Server.On("S2CTalkNotice", function(message)
    for _, notice in ipairs(message.notices) do announce(notice.id, notice.params) end
  end)
end

return Announcements
