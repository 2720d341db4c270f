namespace Kiln.Nrbf;

/// <summary>A class record of an [MS-NRBF] stream, as names and values only: a type is never created from its name.</summary>
/// <remarks>A value is a primitive, a text, another record, an array of values or null. Two members may share a name.</remarks>
internal sealed class NrbfRecord(string className, string[] names, object?[] values)
{
    public string ClassName { get; } = className;

    public string[] Names { get; } = names;

    public object?[] Values { get; } = values;

    /// <summary>The first member with this name; null if there is none.</summary>
    public object? this[string name] => Array.IndexOf(Names, name) is >= 0 and var index ? Values[index] : null;
}

/// <summary>The first byte of a record.</summary>
internal enum RecordKind : byte
{
    Header = 0,
    ClassWithId = 1,
    SystemClassWithMembers = 2,
    ClassWithMembers = 3,
    SystemClassWithMembersAndTypes = 4,
    ClassWithMembersAndTypes = 5,
    String = 6,
    Array = 7,
    Primitive = 8,
    Reference = 9,
    Null = 10,
    End = 11,
    Library = 12,
    ShortNullRun = 13,
    NullRun = 14,
    PrimitiveArray = 15,
    ObjectArray = 16,
    StringArray = 17,
}

/// <summary>The declared kind of a member or array element.</summary>
internal enum MemberKind : byte
{
    Primitive = 0,
    String = 1,
    Object = 2,
    SystemClass = 3,
    Class = 4,
    ObjectArray = 5,
    StringArray = 6,
    PrimitiveArray = 7,
}

/// <summary>The primitives used in level files. None marks a value with a record of its own.</summary>
internal enum PrimitiveKind : byte
{
    None = 0,
    Boolean = 1,
    Byte = 2,
    Double = 6,
    Int16 = 7,
    Int32 = 8,
    Int64 = 9,
    SByte = 10,
    Single = 11,
    UInt16 = 14,
    UInt32 = 15,
    UInt64 = 16,
}
