using System.Linq.Expressions;
using System.Reflection;

namespace Hearth;

/// <summary>One stored member of a class.</summary>
public sealed class StoredField
{
    private readonly FieldInfo? _field;
    private readonly PropertyInfo? _property;
    private Delegate? _setter;

    internal StoredField(MemberInfo member)
    {
        Name = member.Name;
        _property = member as PropertyInfo;
        _field = member as FieldInfo;
        if (_property is { CanWrite: false })
        {
            // A list or event without a setter is filled and copied through its field.
            _field = member.DeclaringType!.GetField($"<{Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic)
                ?? throw new InvalidOperationException($"{member.DeclaringType}.{Name} is stored but cannot be written");
            _property = null;
        }
        Type = _field?.FieldType ?? _property!.PropertyType;
    }

    public string Name { get; }

    public Type Type { get; }

    /// <summary>The member that holds the value: a field, or a property with both accessors.</summary>
    internal MemberInfo Member => (MemberInfo?)_field ?? _property!;

    public object? Get(object owner) => _field is null ? _property!.GetValue(owner) : _field.GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (_field is null)
            _property!.SetValue(owner, value);
        else
            _field.SetValue(owner, value);
    }

    /// <summary>A setter without boxing, for values that change in every frame; null if the member has another type.</summary>
    internal Action<object, T>? SetterOf<T>() => Type == typeof(T) ? (Action<object, T>)(_setter ??= CompileSetter<T>()) : null;

    private Action<object, T> CompileSetter<T>()
    {
        var (owner, value) = (Expression.Parameter(typeof(object)), Expression.Parameter(typeof(T)));
        var member = Expression.MakeMemberAccess(Expression.Convert(owner, Member.DeclaringType!), Member);
        return Expression.Lambda<Action<object, T>>(Expression.Assign(member, value), owner, value).Compile();
    }
}
