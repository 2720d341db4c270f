/*
 * Decodes a protocol record into a Lua table, guided by the record's schema. Read first fills in
 * defaults, then takes fields from the reader until it ends, matching each by tag; PushValue calls
 * Read again for nested records. The code relies on stack order: each value is pushed just before
 * the call that stores it in the table beneath.
 */
using Hearth;
using Kiln.Protocol;

internal sealed partial class ProtobufModule
{
    /// <summary>Pushes a table with the record's fields.</summary>
    private static void Read(LuaStack lua, RecordSchema record, ref RecordReader reader)
    {
        lua.Reserve(4);
        lua.NewTable(0, record.Fields.Count);
        foreach (var field in record.Fields)
            SetDefault(lua, field);

        ExtensionStore? unknown = null;
        while (reader.Next(out var tag))
        {
            if (Find(record, tag) is not { } field)
            {
                // Goes to a local store that the script never receives.
                reader.Keep(ref unknown);
                continue;
            }

            if (field.Label == FieldLabel.Repeated)
            {
                lua.GetField(-1, field.Name);
                PushValue(lua, field, ref reader);
                // The list is at -2, under the new value: with two elements present, the value
                // becomes element 3.
                lua.SetElement(lua.Length(-2) + 1);
                lua.Pop();
            }
            else
            {
                PushValue(lua, field, ref reader);
                // A repeated tag overwrites: 5 and then 7 leaves 7, and a nested record is
                // replaced, not merged.
                lua.SetField(field.Name);
            }
        }
    }

    private static FieldSchema? Find(RecordSchema record, int tag)
    {
        foreach (var field in record.Fields)
        {
            if (field.Tag == tag)
                return field;
        }

        return null;
    }

    private static void SetDefault(LuaStack lua, FieldSchema field)
    {
        // Read appends to this table, so it must exist before the first element. Absent bytes and
        // records stay nil.
        if (field.Label == FieldLabel.Repeated)
            lua.NewTable();
        else if (field.Kind is FieldKind.Bytes or FieldKind.Record)
            return;
        else
            lua.Push((long)field.DefaultValue);
        lua.SetField(field.Name);
    }

    private static void PushValue(LuaStack lua, FieldSchema field, ref RecordReader reader)
    {
        switch (field.Kind)
        {
            case FieldKind.UInt32: lua.Push((long)reader.UInt32()); break;
            case FieldKind.UInt64: lua.Push((long)reader.UInt64()); break;
            case FieldKind.Int32: lua.Push((long)reader.Int32()); break;
            case FieldKind.Int64: lua.Push(reader.Int64()); break;
            case FieldKind.SInt32: lua.Push((long)reader.SInt32()); break;
            case FieldKind.SInt64: lua.Push(reader.SInt64()); break;
            case FieldKind.Float: lua.Push((double)reader.Float()); break;
            case FieldKind.Bytes: lua.Push(reader.Span()); break;
            case FieldKind.Record:
                var nested = reader.Nested();
                Read(lua, field.Record!, ref nested);
                break;
        }
    }
}
