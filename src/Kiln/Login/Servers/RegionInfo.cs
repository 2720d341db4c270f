using Hearth;

namespace zr;

/// <summary>A group of servers in the server list.</summary>
[ScriptVisible]
public class RegionInfo
{
    public int Id;
    public string Name = "";
}
