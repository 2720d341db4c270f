using Hearth;
using Tessel.Path;

namespace Tessel;

/// <summary>The header of a stage's level data.</summary>
[ScriptVisible]
public class BaseInfo
{
    public string? SceneFilename = "";

    /// <summary>The level's event graphs are stored under "tsl" and this number.</summary>
    public int LevelId;
}

/// <summary>All nodes of one stage, by group.</summary>
[ScriptVisible]
public class Data
{
    /// <summary>The nodes of one group, in the order in which they were added.</summary>
    [ScriptVisible]
    public class Container(Type? itemRealType)
    {
        public Type? ItemRealType = itemRealType;
        public OrderedDictionary<int, BaseGenericNode> Data = [];

        public Container() : this(null) { }

        public string RootSceneObjectName => ItemRealType?.Name ?? "";

        /// <summary>The smallest free id, starting from 1.</summary>
        public int GenerateId()
        {
            var id = 1;
            while (Data.ContainsKey(id))
                id++;
            return id;
        }
    }

    public BaseInfo BaseInfo = new();
    public List<Container> mAllDatas = [];

    /// <summary>Shared by all level data.</summary>
    public PathManager PathManager { get; } = PathManager.Instance;

    public List<Container> AllDatas => mAllDatas;

    /// <summary>Also clears the paths, which all level data share.</summary>
    public void Clear()
    {
        BaseInfo.LevelId = 0;
        BaseInfo.SceneFilename = "";
        PathManager.ClearPaths();
        mAllDatas.Clear();
    }

    /// <summary>Creates the group's container if it is missing.</summary>
    public Container GetData(Type group)
    {
        foreach (var container in mAllDatas)
        {
            if (container.ItemRealType == group)
                return container;
        }

        mAllDatas.Add(new Container(group));
        return mAllDatas[^1];
    }

    public Container GetData<T>() => GetData(typeof(T));

    public void RegisterData(Type group) => GetData(group);

    public Container? GetDataAtIndex(int index) => mAllDatas.ElementAtOrDefault(index);

    /// <typeparam name="T">A group: monsters are found under <see cref="MonsterBase"/>.</typeparam>
    public T? GetNode<T>(int id) where T : BaseGenericNode => GetData<T>().Data.TryGetValue(id, out var node) ? node as T : null;

    /// <summary>The group's nodes of this kind, in the order of the file.</summary>
    public IEnumerable<T> NodesOf<T>() where T : BaseGenericNode => GetData<T>().Data.Values.OfType<T>();

    /// <summary>False if the id is taken.</summary>
    public bool AddNode<T>(BaseGenericNode node) => GetData<T>().Data.TryAdd(node.Id, node);

    public bool IsExistNodeId<T>(int id) => GetData<T>().Data.ContainsKey(id);
}
