namespace Tessel;

/// <summary>Marks a kind of node and names its group.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class TesselNodeAttribute(Type nodeType, Type? groupType = null) : Attribute
{
    public Type NodeType { get; } = nodeType;

    public Type GroupType { get; } = groupType ?? nodeType;
}

/// <summary>Marks a field as the id of a table row, so that an editor can offer that table's rows.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ExcelIdAttribute(string excelKey) : Attribute
{
    public string ExcelKey { get; } = excelKey;
}

/// <summary>Marks a constant as the key of a table.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ExcelKeyAttribute : Attribute;

/// <summary>The tables that nodes refer to.</summary>
public static class ExcelKeyList
{
    [ExcelKey] public const string MODEL = "Model";
    [ExcelKey] public const string MONSTER = "Monster";
    [ExcelKey] public const string MONSTER_GROUP = "Monster_Group";
    [ExcelKey] public const string NPC = "NPC";
    [ExcelKey] public const string Trap = "Trap";
    [ExcelKey] public const string Collection = "Collection";
    [ExcelKey] public const string Door = "Door";
}

/// <summary>Names that the level toolkit gives to scene objects.</summary>
public static class Define
{
    /// <summary>The child that holds a node's model while a level is edited.</summary>
    public const string NODE_CHILD_TEMPLATE_SCENEOBJECT_NAME = "ChildTemplate";
}
