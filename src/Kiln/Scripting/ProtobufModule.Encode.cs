/*
 * Turns a script's table into an encoded message body, with the schema deciding which fields are
 * read and how. Write walks the fields of one record, WriteSingle and WriteList deal with missing
 * values and lists, and WriteValue encodes one value, calling Write again for a nested record. The
 * value in hand is on top of the Lua stack, and each step must leave the stack as high as it found
 * it. Nested records append to the same buffer, which Encode empties first, so bytes left by a
 * failed call are dropped.
 */
using Hearth;
using Kiln.Protocol;

internal sealed partial class ProtobufModule
{
    /// <summary>Deeper than any record of the schema; a table that contains itself would never end.</summary>
    private const int MaxDepth = 32;

    private readonly RecordWriter _body = new();

    private void Write(LuaStack lua, RecordSchema record, int table, int depth)
    {
        if (lua.Kind(table) != LuaKind.Table)
            throw new ArgumentException($"{record.Name} must be a table");
        // The outermost record has depth 0, so depth 32 still passes and 33 throws.
        if (depth > MaxDepth)
            throw new ArgumentException($"{record.Name} is nested too deeply");

        lua.Reserve(3);
        foreach (var field in record.Fields)
        {
            lua.GetField(table, field.Name);
            if (field.Label != FieldLabel.Repeated)
                WriteSingle(lua, record, field, depth);
            else if (!lua.IsNothing(-1))
                WriteList(lua, record, field, depth);
            lua.Pop();
        }
    }

    private void WriteList(LuaStack lua, RecordSchema record, FieldSchema field, int depth)
    {
        if (lua.Kind(-1) != LuaKind.Table)
            throw Mismatch(record, field, "a list");

        // A list ends at its first nil: {1, nil, 3} writes only the 1. Elements go straight to
        // WriteValue, so one that equals the default is written too and keeps its place.
        for (var i = 1; lua.GetElement(-1, i) != LuaKind.Nil; i++)
        {
            WriteValue(lua, record, field, depth);
            lua.Pop();
        }

        // Removes the nil that ended the loop; the list itself is left for Write to pop.
        lua.Pop();
    }

    /// <summary>As in the compiled records, a required number is always written, an optional one only if it is not the default.</summary>
    private void WriteSingle(LuaStack lua, RecordSchema record, FieldSchema field, int depth)
    {
        var isNumber = field.Kind is not (FieldKind.Bytes or FieldKind.Record);
        if (lua.IsNothing(-1))
        {
            // A missing text or record is left out even if it is required.
            if (!isNumber || field.Label == FieldLabel.Optional)
                return;

            // Swaps the nil for the default one for one, so that the single Pop in Write still
            // fits.
            lua.Pop();
            lua.Push((long)field.DefaultValue);
        }

        var isDefault = isNumber && lua.Kind(-1) == LuaKind.Number && lua.Number(-1) == field.DefaultValue;
        if (!isDefault || field.Label == FieldLabel.Required)
            WriteValue(lua, record, field, depth);
    }

    private void WriteValue(LuaStack lua, RecordSchema record, FieldSchema field, int depth)
    {
        switch (field.Kind)
        {
            case FieldKind.Record:
                var nested = _body.BeginRecord(field.Tag);
                // Count is the absolute index of the value on top; -1 would point elsewhere as
                // soon as Write pushes a field.
                Write(lua, field.Record!, lua.Count, depth + 1);
                _body.EndRecord(nested);
                break;

            case FieldKind.Bytes:
                if (lua.Kind(-1) != LuaKind.Text)
                    throw Mismatch(record, field, "a text");

                // Bytes are encoded like a record.
                var text = _body.BeginRecord(field.Tag);
                _body.Raw(lua.Bytes(-1));
                _body.EndRecord(text);
                break;

            default:
                if (lua.Kind(-1) != LuaKind.Number)
                    throw Mismatch(record, field, "a number");
                WriteNumber(lua, record, field);
                break;
        }
    }

    private void WriteNumber(LuaStack lua, RecordSchema record, FieldSchema field)
    {
        var value = lua.Integer(-1);
        switch (field.Kind)
        {
            case FieldKind.Float: _body.Float(field.Tag, (float)lua.Number(-1)); break;
            case FieldKind.Int64: _body.Int64(field.Tag, value); break;
            case FieldKind.SInt64: _body.SInt64(field.Tag, value); break;
            case FieldKind.UInt64: _body.UInt64(field.Tag, (ulong)value); break;
            // A value that changes in the cast fails its guard and falls to the default case: as
            // uint, 4294967296 becomes 0 and -1 becomes 4294967295, so both throw.
            case FieldKind.UInt32 when value == (uint)value: _body.UInt32(field.Tag, (uint)value); break;
            case FieldKind.Int32 when value == (int)value: _body.Int32(field.Tag, (int)value); break;
            case FieldKind.SInt32 when value == (int)value: _body.SInt32(field.Tag, (int)value); break;
            default: throw Mismatch(record, field, $"a number within {field.TypeName}");
        }
    }

    private static ArgumentException Mismatch(RecordSchema record, FieldSchema field, string expected) =>
        new($"{record.Name}.{field.Name} must be {expected}");
}
