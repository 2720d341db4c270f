namespace zr;

/// <summary>A channel that publishes the game.</summary>
public class ChannelInfo
{
    public uint Id;
    public string Name = "";

    /// <summary>Short name that notices use.</summary>
    public string Title = "";
}
