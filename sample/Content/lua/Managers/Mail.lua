-- Fetches the letters at the login, tells of new ones, and opens their window for the Mail button.

local Events = require("System.Events")
local Texts = require("System.Texts")

local Mail = {}

function Mail.Start()
  local listener = Events.Listener()
  listener:On("CE_ALL_SYSTEM_INITED", function() zr.MailNet.Instance:GetAllMails() end)
  listener:On("CE_MAIL_NEW", function() Texts.Notify("MAIL_ARRIVED") end)
  listener:On("CE_GOTO_SYS", function(system)
    if system == zr.GameConst.SYS_OPEN_MAIL and zr.SysConfigManager.Instance:CheckSysHasOpened(system) then
      zr.ui.wui.UIManager.Instance:ShowSysWindow("UIMailWindow")
    end
  end)
end

return Mail
