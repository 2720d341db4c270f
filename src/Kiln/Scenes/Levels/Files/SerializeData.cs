namespace Tessel;

/// <summary>The root of a binary level file.</summary>
public class SerializeData
{
    /// <summary>The stored nodes of one group, by id.</summary>
    public class SerializeContainer
    {
        public Type? ItemRealType;
        public OrderedDictionary<int, IBaseNodedataInterface?>? Data = [];
    }

    public BaseInfo? baseInfo;
    public List<SerializeContainer?>? AllDatas = [];
}
