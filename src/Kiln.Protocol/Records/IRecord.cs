namespace Kiln.Protocol;

/// <summary>A record that can be written to a message body and read from one.</summary>
public interface IRecord
{
    void Write(RecordWriter writer);

    void Read(ref RecordReader reader);
}

/// <summary>A record that the server sends as a message of its own.</summary>
public interface IServerMessage : IRecord
{
    static abstract ushort MessageId { get; }
}

/// <summary>A record that the client sends as a message of its own.</summary>
public interface IClientMessage : IRecord
{
    static abstract ushort MessageId { get; }
}
