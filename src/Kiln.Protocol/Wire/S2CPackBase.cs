using Kiln.Protocol;

namespace Net;

/// <summary>Decodes the records of received packets; a broken one throws InvalidDataException.</summary>
public class S2CPackBase
{
    /// <summary>Decodes a record. Fields that it does not declare are kept and written again with it, if the caller wants that.</summary>
    public static T DeserializePack<T>(byte[] body, bool keepsUnknown = true) where T : IRecord, new()
    {
        var record = new T();
        var reader = new RecordReader(body, keepsUnknown);
        record.Read(ref reader);
        return record;
    }

    public static object DeserializePack(byte[] body, Type type, bool keepsUnknown = true) => Deserialize(body, type, keepsUnknown);

    /// <summary>Decodes the record in a packet that <see cref="C2SPackBase"/> built.</summary>
    public static object DeserializeSendPack(byte[] packet, Type type) => Deserialize(packet.AsSpan(2), type);

    private static IRecord Deserialize(ReadOnlySpan<byte> body, Type type, bool keepsUnknown = true)
    {
        var record = (IRecord)Activator.CreateInstance(type)!;
        var reader = new RecordReader(body, keepsUnknown);
        record.Read(ref reader);
        return record;
    }
}
