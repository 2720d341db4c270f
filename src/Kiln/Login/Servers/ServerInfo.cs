using Hearth;

namespace zr;

/// <summary>One game server as the control server describes it.</summary>
[ScriptVisible]
public class ServerInfo
{
    /// <summary>The game server's own number, by which it greets players.</summary>
    public int SId;

    /// <summary>Its number at the control server.</summary>
    public int ServerId;

    /// <summary>When it opens, to be shown.</summary>
    public string Time = "";

    /// <summary>Larger ones come first.</summary>
    public int ServerOrder;

    /// <summary>Told to players who are not let in.</summary>
    public string Desc = "";
    public string Name = "";
    public int RegionId;
    public EServerState State;
    public EServerType Type;

    /// <summary>Address and port, with a colon between.</summary>
    public string Url = "";

    /// <summary>What the account has there; none when the control server did not tell.</summary>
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
