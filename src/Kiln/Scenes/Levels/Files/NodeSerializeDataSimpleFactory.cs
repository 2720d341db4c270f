using Tessel;

/// <summary>A node's twin: the form in which binary level files store it.</summary>
public interface IBaseNodedataInterface
{
    /// <summary>Copies the values of a node of its kind.</summary>
    void UpdateData(BaseGenericNode node);

    BaseGenericNode CreateBaseGenericNode();
}

/// <summary>Creates the stored form for a class of node.</summary>
public static class NodeSerializeDataSimpleFactory
{
    public static IBaseNodedataInterface CreateSerializeData(string className) => className switch
    {
        "Tessel.Box" => new BoxSerializeData(),
        "Tessel.Collection" => new CollectionSerializeData(),
        "Tessel.Collider" => new ColliderSerializeData(),
        "Tessel.Door" => new DoorSerializeData(),
        "Tessel.FlyingPos" => new FlyingPosSerializeData(),
        "Tessel.HugeStone" => new HugeStoneSerializeData(),
        "Tessel.Interaction" => new InteractionSerializeData(),
        "Tessel.Monster" or "Tessel.MonsterBase" => new MonsterSerializeData(),
        "Tessel.MonsterGroup" => new MonsterGroupSerializeData(),
        "Tessel.NPC" => new NPCSerializeData(),
        "Tessel.OrdinaryObject" => new OrdinaryObjectSerializeData(),
        "Tessel.Poison" => new PoisonSerializeData(),
        "Tessel.Tag" => new TagSerializeData(),
        "Tessel.Trap" => new TrapSerializeData(),
        "Tessel.Trap1Switch" => new Trap1SwitchSerializeData(),
        _ => new SerializeBaseNodeData(),
    };
}
