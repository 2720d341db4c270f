namespace Tessel;

/// <summary>The root of a binary level file.</summary>
public class SerializeData
{
    /// <summary>The twins of one group, by node id.</summary>
    public class SerializeContainer
    {
        public Type? ItemRealType;
        public OrderedDictionary<int, IBaseNodedataInterface?>? Data = [];
    }

    public BaseInfo? baseInfo;
    public List<SerializeContainer?>? AllDatas = [];
}
