using System.Collections.Concurrent;
using System.Reflection;

namespace Hearth;

/// <summary>The stored members of one class or record, starting with those of its base classes.</summary>
/// <remarks>Used to read templates and to clone objects.</remarks>
public sealed class StoredFields
{
    private static readonly ConcurrentDictionary<Type, StoredFields> _byType = new();

    private readonly Type _type;
    private readonly Dictionary<string, StoredField> _byName = [];
    private readonly List<StoredField> _all = [];
    private StoredCopier? _copier;

    private StoredFields(Type type)
    {
        _type = type;
        if (type.BaseType is { } baseType && baseType != typeof(object) && baseType != typeof(ValueType))
            _all.AddRange(Of(baseType)._all);
        const BindingFlags declared =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        foreach (var member in type.GetMembers(declared))
        {
            if (member is FieldInfo or PropertyInfo && member.IsDefined(typeof(StoredAttribute), inherit: false))
                _all.Add(new StoredField(member));
        }
        foreach (var field in _all)
            _byName[field.Name] = field;
    }

    public IReadOnlyList<StoredField> All => _all;

    public static StoredFields Of(Type type) => _byType.GetOrAdd(type, static t => new StoredFields(t));

    public StoredField? Find(string name) => _byName.GetValueOrDefault(name);

    /// <summary>Copies all values; references inside the copied tree are replaced by references to the copies.</summary>
    internal void Copy(object from, object to, CopyMap map)
    {
        if (_all.Count > 0)
            CompileCopier()(from, to, map);
    }

    /// <summary>Compiles the copier on first use, on any thread.</summary>
    internal StoredCopier CompileCopier() => _copier ??= StoredCopierBuilder.Build(_type, _all);
}
