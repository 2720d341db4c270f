using Hearth;

namespace zr;

/// <summary>All that is known in numbers and names about one actor.</summary>
[ScriptVisible]
public partial class ActorAttributeData
{
    public string Name = "";
    public UnitID UnitId = new();
    public uint Level;
    public uint Vocation;
    public uint Honor;
    public uint Title;
}
