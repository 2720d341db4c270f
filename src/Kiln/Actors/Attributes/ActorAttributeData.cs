namespace zr;

/// <summary>All that is known in numbers and names about one actor.</summary>
public partial class ActorAttributeData
{
    public uint Level;
    public uint Vocation;
    public uint Honor;
    public uint Title;
}
