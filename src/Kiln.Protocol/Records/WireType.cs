namespace Kiln.Protocol;

/// <summary>How a field's value is laid out; the low three bits of its key.</summary>
public enum WireType
{
    Varint = 0,
    Fixed64 = 1,
    Bytes = 2,
    Fixed32 = 5,
}
