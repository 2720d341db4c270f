using System.Collections.Concurrent;
using System.Reflection;
using Tessel.External;

namespace Tessel;

/// <summary>The only classes that a level file can name, and the fields that it stores of them.</summary>
internal static class LevelClasses
{
    private static readonly Type[] _records =
    [
        typeof(BaseGenericNode), typeof(MonsterBase), typeof(BaseInfo), typeof(NodeTemplateInfo), typeof(ShapeInfo),
        typeof(BindPathInfo), typeof(BindPathNode), typeof(DummyAI), typeof(DummyEvent), typeof(DummyEventActor),
        typeof(DummyEventCollider), typeof(DummyEventInteraction), typeof(SerializeData), typeof(SerializeData.SerializeContainer),
        typeof(SerializeBaseNodeData), typeof(MonsterBaseSerializeData),
    ];

    private static readonly Dictionary<string, Type> _byName = _records
        .Concat(DataManager.NodeKinds)
        .Concat(DataManager.NodeKinds.Select(kind => NodeSerializeDataSimpleFactory.CreateSerializeData(kind.FullName!).GetType()))
        .ToDictionary(type => type.FullName!);

    private static readonly ConcurrentDictionary<Type, FieldInfo[]> _fields = [];

    /// <summary>None for a name that is not on the list, or whose class cannot stand where <paramref name="declared"/> is expected.</summary>
    public static Type? Find(string? name, Type declared) =>
        _byName.TryGetValue(name ?? "", out var type) && declared.IsAssignableFrom(type) ? type : null;

    /// <summary>A class's own public fields first, then those of its bases.</summary>
    public static FieldInfo[] FieldsOf(Type type) => _fields.GetOrAdd(type, static type =>
    [
        .. type.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly).OrderBy(field => field.MetadataToken),
        .. type.BaseType is { } parent ? FieldsOf(parent) : [],
    ]);

    /// <summary>None when the type is no list.</summary>
    public static Type? ElementOfList(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GenericTypeArguments[0] : null;
}
