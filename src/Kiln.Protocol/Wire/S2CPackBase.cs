using Kiln.Protocol;

namespace Net;

/// <summary>Decodes the records of received packets; a broken one throws InvalidDataException.</summary>
public class S2CPackBase
{
    public static T DeserializePack<T>(byte[] body) where T : IRecord, new()
    {
        var record = new T();
        var reader = new RecordReader(body);
        record.Read(ref reader);
        return record;
    }

    public static object DeserializePack(byte[] body, Type type) => Deserialize(body, type);

    /// <summary>Decodes a packet that <see cref="C2SPackBase"/> built, behind its id.</summary>
    public static object DeserializeSendPack(byte[] packet, Type type) => Deserialize(packet.AsSpan(2), type);

    private static IRecord Deserialize(ReadOnlySpan<byte> body, Type type)
    {
        var record = (IRecord)Activator.CreateInstance(type)!;
        var reader = new RecordReader(body);
        record.Read(ref reader);
        return record;
    }
}
