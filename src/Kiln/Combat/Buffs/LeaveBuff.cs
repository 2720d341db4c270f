namespace zr;

/// <summary>A buff of a unit whose actor does not exist yet.</summary>
public class LeaveBuff
{
    public uint id;

    /// <summary>Duration in milliseconds.</summary>
    public ulong time;

    public uint layer;
    public uint no_tips;
    public uint replace_value;
}
