using System.Collections.Concurrent;
using System.Reflection;
using Tessel.External;

namespace Tessel;

/// <summary>The only classes that a level file can name, and their stored fields.</summary>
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

    /// <summary>Null if the name is not on the list, or its class does not fit <paramref name="declared"/>.</summary>
    public static Type? Find(string? name, Type declared) =>
        _byName.TryGetValue(name ?? "", out var type) && declared.IsAssignableFrom(type) ? type : null;

    /// <summary>The class's own public fields first, then those of its bases.</summary>
    public static FieldInfo[] FieldsOf(Type type) => _fields.GetOrAdd(type, static type =>
    [
        .. type.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly).OrderBy(field => field.MetadataToken),
        .. type.BaseType is { } parent ? FieldsOf(parent) : [],
    ]);

    /// <summary>Null if the type is not a list.</summary>
    public static Type? ElementOfList(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GenericTypeArguments[0] : null;
}
