-- Client events for scripts. One call of Off ends all that a listener hears:
--
--   local listener = Events.Listener()
--   listener:On("CE_SYS_OPEN", function(system) ... end)   -- gets what the event carries
--   listener:EachFrame(function(seconds) ... end)
--   listener:Off()

local Modules = require("System.Modules")

local Events = {}

local Listener = class()
local FRAME = "frame"

-- By event. A list is replaced, never changed, so that handlers may come and go while it is walked.
local handlers = { [FRAME] = {} }

local function run(name, ...)
  for _, entry in ipairs(handlers[name]) do
    if entry.call then Modules.Try(name, entry.call, ...) end
  end
end

local function event(name) return zr.ClientEvent[name] or error("there is no client event " .. name, 3) end

function Listener:On(name, call)
  if not handlers[name] then
    ClientEventMgr.Instance:SubscribeClientEvent(event(name), function(args)
      if args then run(name, args.arg, args) else run(name) end
    end)
    handlers[name] = {}
  end
  local entry = { call = call }
  local kept = {}
  for _, other in ipairs(handlers[name]) do
    if other.call then kept[#kept + 1] = other end
  end
  kept[#kept + 1] = entry
  handlers[name] = kept
  self[#self + 1] = entry
end

function Listener:OnAny(names, call)
  for _, name in ipairs(names) do self:On(name, call) end
end

function Listener:EachFrame(call)
  self:On(FRAME, call)
end

function Listener:Off()
  for i, entry in ipairs(self) do
    entry.call = nil
    self[i] = nil
  end
end

Events.Listener = Listener.New

-- For events that carry nothing, or arguments of a class of their own.
function Events.FireWith(name, args)
  ClientEventMgr.Instance:FireEvent(event(name), args)
end

function Events.Fire(name, value) Events.FireWith(name, CEventBaseArgs(value)) end

-- Reading the clock leaves garbage behind, so it is read only if somebody listens.
function Events.Update()
  for _, entry in ipairs(handlers[FRAME]) do
    if entry.call then return run(FRAME, zr.CommonTool.DeltaTime) end
  end
end

return Events
