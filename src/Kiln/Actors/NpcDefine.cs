namespace zr;

/// <summary>What a person in the world is and does.</summary>
public partial class NpcDefine
{
    public uint NpcId;
    public uint ActorId;
}
