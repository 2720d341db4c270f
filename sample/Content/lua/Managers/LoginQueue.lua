-- Tells players of a busy server that they wait in a queue, and how many do.

local Server = require("System.Server")

local LoginQueue = {}

function LoginQueue.Start()
  Server.On("S2CAccQueue", function(queue)
    local text = zr.TextHelper.GetConstText("LOGIN_QUEUE"):gsub("{0}", tostring(queue.total))
    zr.UINotice.Instance:ShowMessage(text, true)
  end)
end

return LoginQueue
