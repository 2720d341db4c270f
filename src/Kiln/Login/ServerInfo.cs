namespace zr;

/// <summary>One game server as the control server describes it.</summary>
public partial class ServerInfo
{
    public uint SId { get; set; }

    public uint ServerId { get; set; }
}
