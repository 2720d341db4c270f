using Hearth;

/// <summary>A list whose entries open to show entries of their own.</summary>
[ScriptVisible]
public partial class HierarchicalList : Behaviour
{
    /// <summary>How many first-level entries there are, and how many each of them holds.</summary>
    public void SetData(int firstNodeCount, List<int> secondNodeCounts)
    {
    }
}
