using Hearth;

namespace zr;

/// <summary>A game server, as the control server describes it.</summary>
[ScriptVisible]
public class ServerInfo
{
    /// <summary>The game server's own number, as used in its messages.</summary>
    public int SId;

    /// <summary>The server's number on the control server.</summary>
    public int ServerId;

    /// <summary>The opening time, as shown to players.</summary>
    public string Time = "";

    /// <summary>Larger numbers come first.</summary>
    public int ServerOrder;

    /// <summary>Shown to players while the server is closed.</summary>
    public string Desc = "";
    public string Name = "";
    public int RegionId;
    public EServerState State;
    public EServerType Type;

    /// <summary>Address and port, separated by a colon.</summary>
    public string Url = "";

    /// <summary>The account's roles on the server; null if the control server did not send them.</summary>
    public List<ServerRoleInfo>? RoleList;
    public int CountDownTime;
}

/// <summary>A role that the account has on a server.</summary>
[ScriptVisible]
public class ServerRoleInfo
{
    public int ServerId;
    public int Level;
    public uint RoleId;
    public byte gender;
    public int IconId;
    public string Name = "";
    public uint TransferLv;
}
