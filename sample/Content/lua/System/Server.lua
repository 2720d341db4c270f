-- Messages of the game server, by the names of their records.

local protobuf = require("protobuf.c")

local Server = {}

-- The schema of all messages comes with the scripts, before the managers start.
function InitProtobuf(schema)
  protobuf.load(schema)
end

-- handler gets each message of that kind as a table.
function Server.On(record, handler)
  zr.Game.Instance:SubscribeLuaNetNotify(protobuf.message_id(record), function(_, body)
    handler(protobuf.decode(record, body))
  end)
end

local function send(client, record, fields)
  client:SendLuaData(protobuf.message_id(record), protobuf.encode(record, fields or {}))
end

function Server.Send(record, fields) send(Net.NetClient.BaseClient, record, fields) end

-- What happens on a map goes over the map's connection.
function Server.SendToMap(record, fields) send(Net.NetClient.CrossClient, record, fields) end

return Server
