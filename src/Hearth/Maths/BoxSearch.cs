namespace Hearth;

/// <summary>Leads a search through the nodes of a <see cref="BoxHierarchy"/>, from the root down to the leaves.</summary>
internal ref struct BoxSearch
{
    private const int Root = 0;

    private readonly Span<int> _waiting;
    private int _count;

    /// <param name="waiting">Memory for <see cref="BoxHierarchy.StackSize"/> numbers.</param>
    public BoxSearch(Span<int> waiting)
    {
        _waiting = waiting;
        _waiting[_count++] = Root;
    }

    /// <summary>Gives the next node to look at; false at the end.</summary>
    public bool Next(out int index)
    {
        index = _count > 0 ? _waiting[--_count] : -1;
        return index >= 0;
    }

    /// <summary>Adds a node's children to the search; false for a leaf.</summary>
    public bool Open(int index, in BoxHierarchy.Node node)
    {
        if (node.Count > 0)
            return false;
        _waiting[_count++] = node.First;
        _waiting[_count++] = index + 1;
        return true;
    }
}
