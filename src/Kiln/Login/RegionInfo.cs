namespace zr;

/// <summary>A group of servers in the server list.</summary>
public class RegionInfo
{
    public int Id;
    public string Name = "";
}
