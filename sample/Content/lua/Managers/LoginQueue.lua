-- Tells players of a busy server that they wait in a queue, and how many do.

local Server = require("System.Server")
local Texts = require("System.Texts")

local LoginQueue = {}

function LoginQueue.Start()
  Server.On("S2CAccQueue", function(queue)
    zr.UINotice.Instance:ShowMessage(Texts.Get("LOGIN_QUEUE", queue.total), true)
  end)
end

return LoginQueue
