namespace Net;

/// <summary>Transport of a game-server client.</summary>
public enum NetType
{
    NT_TCP = 1,
    NT_UDP = 2,
}
