-- Messages of the game server, by the names of their records.

local protobuf = require("protobuf.c")

local Server = {}

-- The schema of all messages comes with the scripts, before the managers start.
function InitProtobuf(schema)
  protobuf.load(schema)
end

-- handler gets each message with this record as a table.
function Server.On(record, handler)
  zr.Game.Instance:SubscribeLuaNetNotify(protobuf.message_id(record), function(_, body)
    handler(protobuf.decode(record, body))
  end)
end

-- The encoder skips what the record has no field for. Here that is a mistake of the caller.
local function send(client, record, fields)
  fields = fields or {}
  local body = protobuf.encode(record, fields)
  local sent = protobuf.decode(record, body)
  for name in pairs(fields) do
    if sent[name] == nil then error(("%s has no field %s"):format(record, name), 3) end
  end
  client:SendLuaData(protobuf.message_id(record), body)
end

function Server.Send(record, fields) send(Net.NetClient.BaseClient, record, fields) end

-- What happens on a map goes over the map's connection.
function Server.SendToMap(record, fields) send(Net.NetClient.CrossClient, record, fields) end

return Server
