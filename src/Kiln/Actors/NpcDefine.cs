using Hearth;

namespace zr;

/// <summary>What a person in the world is and does.</summary>
[ScriptVisible]
public partial class NpcDefine
{
    public uint NpcId;
    public uint ActorId;
}
