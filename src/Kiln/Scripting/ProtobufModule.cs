using Hearth;
using Kiln.Protocol;

/// <summary>The module "protobuf.c": encodes and decodes message bodies for scripts, by the schema in their archive.</summary>
/// <remarks>
/// A record is a table by field names. Texts and bytes are Lua strings, repeated fields are lists. If a body lacks a
/// field, a number gets its default value and a list is empty, but a text or record is nil.
/// </remarks>
internal sealed partial class ProtobufModule
{
    public const string Name = "protobuf.c";

    private ProtocolSchema _schema = new();

    public IReadOnlyDictionary<string, ScriptFunction> Functions => new Dictionary<string, ScriptFunction>
    {
        ["load"] = Load,
        ["encode"] = Encode,
        ["decode"] = Decode,
        ["message_id"] = GetMessageId,
        ["constants"] = GetConstants,
    };

    /// <summary>Takes the text of the schema to use from now on.</summary>
    private int Load(LuaStack lua)
    {
        _schema = ProtocolSchema.Parse(lua.Text(1));
        return 0;
    }

    /// <summary>Takes a record's name and a table. Returns the encoded body.</summary>
    private int Encode(LuaStack lua)
    {
        _body.Truncate(0);
        Write(lua, Record(lua), 2, 0);
        lua.Push(_body.Written);
        return 1;
    }

    /// <summary>Takes a record's name and an encoded body. Returns a table.</summary>
    private int Decode(LuaStack lua)
    {
        var reader = new RecordReader(lua.Bytes(2));
        Read(lua, Record(lua), ref reader);
        return 1;
    }

    /// <summary>Takes a record's name. Returns the id of its message, or nothing for a record that is only part of others.</summary>
    private int GetMessageId(LuaStack lua)
    {
        if (Record(lua).MessageId is not (> 0 and var id))
            return 0;

        lua.Push((long)id);
        return 1;
    }

    /// <summary>Takes an enumeration's name. Returns a table of its constants by name.</summary>
    private int GetConstants(LuaStack lua)
    {
        var constants = _schema.Enums.GetValueOrDefault(lua.Text(1), []);
        lua.NewTable(0, constants.Count);
        foreach (var constant in constants)
        {
            lua.Push((long)constant.Value);
            lua.SetField(constant.Name);
        }

        return 1;
    }

    private RecordSchema Record(LuaStack lua) => _schema.Records.GetValueOrDefault(lua.Text(1))
        ?? throw new ArgumentException($"the schema has no record {lua.Text(1)}");
}
