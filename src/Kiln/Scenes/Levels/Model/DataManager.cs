using System.Reflection;
using Hearth;

namespace Tessel;

/// <summary>Holds the level data of the player's current stage.</summary>
[ScriptVisible]
public class DataManager : Singleton<DataManager>
{
    /// <summary>All kinds of nodes, in the order of registration.</summary>
    internal static readonly Type[] NodeKinds =
    [
        typeof(Box), typeof(Collection), typeof(Collider), typeof(Door), typeof(FlyingPos), typeof(HugeStone),
        typeof(Interaction), typeof(Monster), typeof(MonsterGroup), typeof(NPC), typeof(OrdinaryObject), typeof(Poison),
        typeof(Tag), typeof(Trap), typeof(Trap1Switch),
    ];

    private bool _inited;

    public Data Data { get; set; } = new();

    public List<Type> NodeTypeList { get; } = [];

    /// <summary>Empties the current data and creates a container for each group; later calls do nothing.</summary>
    public void Init()
    {
        if (_inited)
            return;

        Data.Clear();
        NodeTypeList.Clear();
        foreach (var kind in NodeKinds)
        {
            Data.RegisterData(kind.GetCustomAttribute<TesselNodeAttribute>()!.GroupType);
            NodeTypeList.Add(kind);
        }

        _inited = true;
    }

    public void Reset()
    {
        _inited = false;
        Init();
    }
}
