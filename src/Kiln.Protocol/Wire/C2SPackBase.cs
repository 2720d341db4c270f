using Kiln.Protocol;

namespace Net;

/// <summary>Builds one packet for the server: the message id and the encoded record.</summary>
public class C2SPackBase
{
    public C2SPackBase(ushort protocol)
    {
        this.protocol = protocol;
        msgData.Put(protocol);
    }

    public ushort protocol { get; }

    public ByteArray msgData { get; } = new();

    public byte[] SerializePack<T>(T record) where T : IRecord => SerializeLuaPack(SerializePackT(record));

    /// <summary>Encodes the record alone, without the id.</summary>
    public byte[] SerializePackT<T>(T record) where T : IRecord => RecordWriter.Encode(record);

    /// <summary>Appends an encoded record and returns the packet.</summary>
    public byte[] SerializeLuaPack(byte[] body)
    {
        msgData.Put(body);
        return msgData.GetData();
    }
}
