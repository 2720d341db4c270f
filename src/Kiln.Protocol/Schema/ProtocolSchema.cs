/*
 * Parses .proto text into records and enumerations in two phases. Add may run once per file and
 * stores field types and message ids as plain names; Link then looks those names up, so a
 * declaration may refer to a later one or to another file. Until Link has run, MessageId is 0 and
 * a field's Record is null. Syntax errors come from ProtoTokens with a line number, while errors
 * from Link name the record instead.
 */
namespace Kiln.Protocol;

/// <summary>Every record and constant of the protocol, read from .proto text.</summary>
/// <remarks>
/// The build makes the record classes from it. Scripts get the same text as "lmsg_proto.bytes": all .proto files
/// one after the other, in UTF-8, without comments.
/// </remarks>
public sealed class ProtocolSchema
{
    public const string ScriptFileName = "lmsg_proto.bytes";

    private readonly Dictionary<string, RecordSchema> _records = [];
    private readonly Dictionary<string, IReadOnlyList<ConstantSchema>> _enums = [];

    public IReadOnlyDictionary<string, RecordSchema> Records => _records;

    /// <summary>Constants by the name of their enumeration, in the order of their declarations.</summary>
    public IReadOnlyDictionary<string, IReadOnlyList<ConstantSchema>> Enums => _enums;

    public static ProtocolSchema Parse(string text)
    {
        var schema = new ProtocolSchema();
        schema.Add(text);
        schema.Link();
        return schema;
    }

    /// <summary>Adds the declarations of one file. Call <see cref="Link"/> after the last one.</summary>
    public void Add(string text)
    {
        var tokens = new ProtoTokens(text);
        while (tokens.Next() is { Length: > 0 } word)
        {
            switch (word)
            {
                case "message": AddRecord(tokens); break;
                case "enum": AddEnum(tokens); break;
                // Takes the block to end at its first closing brace, so its fields are read over
                // and never reach a record.
                case "extend": tokens.SkipPast("}"); break;
                default: tokens.SkipPast(";"); break;
            }
        }
    }

    /// <summary>Resolves the records and message ids that the declarations name.</summary>
    public void Link()
    {
        // Without a NetMsg enumeration the table is empty, which is fine as long as no record
        // names an id.
        var ids = _enums.GetValueOrDefault("NetMsg", []).ToDictionary(c => c.Name, c => c.Value);
        foreach (var record in _records.Values)
        {
            // Records without an id option keep 0, which leaves them out of the message table. The
            // checked cast throws OverflowException for an id above 65535; unchecked, 70000 would
            // silently become 4464.
            if (record.MessageName.Length > 0)
                record.MessageId = ids.TryGetValue(record.MessageName, out var id)
                    ? checked((ushort)id)
                    : throw new InvalidDataException($"{record.Name}: unknown message id {record.MessageName}");

            foreach (var field in record.Fields)
                if (field.Kind == FieldKind.Record)
                    field.Record = _records.GetValueOrDefault(field.TypeName)
                        ?? throw new InvalidDataException($"{record.Name}.{field.Name}: unknown type {field.TypeName}");
        }
    }

    private void AddRecord(ProtoTokens tokens)
    {
        var record = new RecordSchema(tokens.Name());
        tokens.Expect("{");
        // At the end of the text the word is empty, which ReadField refuses as a label, so a
        // missing brace cannot loop forever. A nested message or enum is refused the same way.
        for (var word = tokens.Next(); word != "}"; word = tokens.Next())
        {
            if (word == "option")
                AddOption(record, tokens);
            else
                AddField(record, ReadField(word, tokens), tokens);
        }

        if (!_records.TryAdd(record.Name, record))
            throw tokens.Error($"{record.Name} is declared twice");
    }

    private static void AddField(RecordSchema record, FieldSchema field, ProtoTokens tokens)
    {
        // Either clash is enough: the tag alone identifies a field in a message body, and the name
        // must be unique within the record.
        if (record.Fields.Exists(other => other.Name == field.Name || other.Tag == field.Tag))
            throw tokens.Error($"{record.Name} has two fields {field.Name} or {field.Tag}");
        record.Fields.Add(field);
    }

    private static void AddOption(RecordSchema record, ProtoTokens tokens)
    {
        tokens.Expect("(");
        var option = tokens.Name();
        tokens.Expect(")");
        tokens.Expect("=");
        // A quoted value arrives with its quotes, which the marker sheds below: "PKG_X" is stored
        // as PKG_X. An id is the bare name of a NetMsg constant. Other options are parsed and
        // dropped.
        var value = tokens.Next();
        tokens.Expect(";");
        if (option == "id")
            record.MessageName = value;
        else if (option == "marker")
            record.Marker = value.Trim('"');
    }

    private static FieldSchema ReadField(string label, ProtoTokens tokens)
    {
        var fieldLabel = label switch
        {
            "required" => FieldLabel.Required,
            "optional" => FieldLabel.Optional,
            "repeated" => FieldLabel.Repeated,
            _ => throw tokens.Error($"'{label}' is no field label"),
        };
        var type = tokens.Name();
        var name = tokens.Name();
        tokens.Expect("=");
        var tag = tokens.Number();
        uint defaultValue = 0;
        // This read takes the token after the tag in either case, so without a default the
        // semicolon is already consumed here. For "= 2 [default = 5];" the tag is 2 and the
        // default 5.
        if (tokens.Next() == "[")
        {
            tokens.Expect("default");
            tokens.Expect("=");
            // Number accepts only whole numbers from 0 to 2147483647, so the cast loses nothing. A
            // field without a default gets 0, the same as one that states 0.
            defaultValue = (uint)tokens.Number();
            tokens.Expect("]");
            tokens.Expect(";");
        }

        return new FieldSchema(tag, name, fieldLabel, KindOf(type), type, defaultValue);
    }

    /// <summary>
    /// Any name not listed counts as a record. A misspelt or unsupported type, such as string, is
    /// therefore reported only by Link, as an unknown type.
    /// </summary>
    private static FieldKind KindOf(string type) => type switch
    {
        "uint32" => FieldKind.UInt32,
        "uint64" => FieldKind.UInt64,
        "int32" => FieldKind.Int32,
        "int64" => FieldKind.Int64,
        "sint32" => FieldKind.SInt32,
        "sint64" => FieldKind.SInt64,
        "float" => FieldKind.Float,
        "bytes" => FieldKind.Bytes,
        _ => FieldKind.Record,
    };

    private void AddEnum(ProtoTokens tokens)
    {
        var name = tokens.Name();
        var constants = new List<ConstantSchema>();
        tokens.Expect("{");
        for (var word = tokens.Next(); word != "}"; word = tokens.Next())
        {
            if (word == "option")
            {
                tokens.SkipPast(";");
                continue;
            }

            // Also ends the loop when the closing brace is missing, because the empty word at the
            // end of the text is not "=".
            tokens.Expect("=");
            constants.Add(new ConstantSchema(word, tokens.Number()));
            tokens.Expect(";");
        }

        // Throws ArgumentException if an enumeration of this name was added before, even from
        // another text.
        _enums.Add(name, constants);
    }
}
