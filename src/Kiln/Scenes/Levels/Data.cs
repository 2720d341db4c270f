namespace Tessel;

/// <summary>What is placed in one stage, by group.</summary>
public partial class Data
{
    /// <summary>The nodes of one group, in the order in which they were added.</summary>
    public partial class Container(Type itemRealType)
    {
        public Type ItemRealType = itemRealType;
        public OrderedDictionary<int, BaseGenericNode> Data = [];
    }

    private readonly List<Container> _groups = [];

    /// <summary>Made when it is missing.</summary>
    public Container GetData<T>()
    {
        var group = _groups.Find(group => group.ItemRealType == typeof(T));
        if (group == null)
            _groups.Add(group = new Container(typeof(T)));
        return group;
    }

    public bool AddNode<T>(BaseGenericNode node) => GetData<T>().Data.TryAdd(node.Id, node);
}
