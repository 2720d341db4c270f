using System.Buffers;

namespace Kiln.Protocol;

/// <summary>Keeps the fields of a received body that its record does not declare, so that they are written again.</summary>
public sealed class ExtensionStore
{
    private readonly ArrayBufferWriter<byte> _fields = new();

    /// <summary>Whole fields, keys included, in the order of arrival.</summary>
    public ReadOnlySpan<byte> Fields => _fields.WrittenSpan;

    public void Append(ReadOnlySpan<byte> field) => _fields.Write(field);
}
