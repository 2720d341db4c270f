-- Hears several client events for as long as something is shown.
--
--   local listeners = Listeners.New { TASK_CHANGED = refresh }
--   listeners:Switch(true)

local Listeners = class()

function Listeners:Init(handlers) self.handlers = handlers end

function Listeners:Switch(on)
  local events = ClientEventMgr.Instance
  for name, handler in pairs(self.handlers) do
    events:UnsubscribeClientEvent(zr.ClientEvent[name], handler)
    if on then events:SubscribeClientEvent(zr.ClientEvent[name], handler) end
  end
end

return Listeners
