namespace Kiln.Protocol;

/// <summary>One record of the protocol: S2C from the server, C2S from the client, Pkg inside others.</summary>
public sealed class RecordSchema(string name)
{
    public string Name { get; } = name;

    /// <summary>0 for a record that has no id of its own.</summary>
    public ushort MessageId { get; internal set; }

    public string MessageName { get; internal set; } = "";

    public string Marker { get; internal set; } = "";

    /// <summary>The record's fields, in the order of their declarations.</summary>
    public List<FieldSchema> Fields { get; } = [];
}

/// <summary>One field of a record.</summary>
public sealed class FieldSchema(int tag, string name, FieldLabel label, FieldKind kind, string typeName, uint defaultValue)
{
    public int Tag { get; } = tag;
    public string Name { get; } = name;
    public FieldLabel Label { get; } = label;
    public FieldKind Kind { get; } = kind;
    public string TypeName { get; } = typeName;

    /// <summary>An optional field with this value is left out of the body.</summary>
    public uint DefaultValue { get; } = defaultValue;

    /// <summary>The nested record, for fields of kind <see cref="FieldKind.Record"/>.</summary>
    public RecordSchema? Record { get; internal set; }
}

/// <summary>One constant of an enumeration.</summary>
public readonly record struct ConstantSchema(string Name, int Value);

/// <summary>How often a field may occur in its record.</summary>
public enum FieldLabel { Required, Optional, Repeated }

/// <summary>How a field's value is written.</summary>
public enum FieldKind { UInt32, UInt64, Int32, Int64, SInt32, SInt64, Float, Bytes, Record }
