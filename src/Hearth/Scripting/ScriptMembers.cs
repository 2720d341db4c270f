using System.Reflection;

namespace Hearth;

/// <summary>Finds the members that scripts see on an object or a class, by name.</summary>
/// <param name="faces">The listed classes and interfaces to search, in this order.</param>
/// <param name="side">Whether to find instance or static members.</param>
/// <param name="readable">The object's own class, if scripts may read values that the faces do not have.</param>
internal sealed class ScriptMembers(ScriptClasses classes, Type[] faces, BindingFlags side, Type? readable = null)
{
    private readonly BindingFlags _flags = BindingFlags.Public | BindingFlags.FlattenHierarchy | side;

    /// <summary>Returns a member's kind to the host's Lua code, with its value or functions.</summary>
    public int Find(LuaStack lua)
    {
        switch (Named(lua.Text(1)))
        {
            case [MethodInfo, ..] methods:
                return Answer(lua, "method", FunctionFor(methods));

            case [FieldInfo { IsLiteral: true } field]:
                return Answer(lua, "constant", field.GetRawConstantValue());

            case [Type nested] when classes.Contains(nested):
                return Answer(lua, "constant", nested);

            case [FieldInfo field]:
                return Answer(lua, "variable", Getter(field.GetValue), Setter(field.FieldType, field.SetValue));

            case [PropertyInfo property, ..] when property.GetIndexParameters().Length == 0:
                var get = Invoker(property.GetGetMethod());
                var set = Invoker(property.GetSetMethod());
                return Answer(lua, "variable",
                    get == null ? null : Getter(get.Invoke),
                    set == null ? null : Setter(property.PropertyType, (target, value) => set.Invoke(target, value)));

            default:
                return ValueNamed(lua.Text(1)) is { } read ? Answer(lua, "variable", Getter(read), null) : 0;
        }
    }

    /// <summary>Finds a readable value. Delegates do not count, since reading must not allow scripts to call anything.</summary>
    private Func<object?, object?>? ValueNamed(string name) =>
        Array.Find(readable?.GetMember(name, _flags) ?? [], IsForScripts) switch
        {
            FieldInfo field when !field.FieldType.IsAssignableTo(typeof(Delegate)) => field.GetValue,
            PropertyInfo property when !property.PropertyType.IsAssignableTo(typeof(Delegate)) && property.GetIndexParameters().Length == 0
                && Invoker(property.GetGetMethod()) is { } get => get.Invoke,
            _ => null,
        };

    /// <summary>The method with this name and all its overloads, or null.</summary>
    public ScriptFunction? Method(string name) => Named(name) is [MethodInfo, ..] methods ? FunctionFor(methods) : null;

    private MemberInfo[] Named(string name)
    {
        foreach (var face in faces)
        {
            var members = Array.FindAll(face.GetMember(name, _flags), IsForScripts);
            if (members.Length > 0)
                return members;
        }

        return [];
    }

    /// <summary>Whether scripts may use a member. Of the members that every object has, only ToString is allowed:
    /// others would lead to its type, and from there to everything.</summary>
    private static bool IsForScripts(MemberInfo member) =>
        (member.DeclaringType != typeof(object) && member.DeclaringType != typeof(Enum) || member.Name == nameof(ToString))
        && !member.IsDefined(typeof(ScriptHiddenAttribute), true)
        && !IsPropertyAccess(member);

    /// <summary>Whether a method is a property's accessor. Scripts use properties by name, and only indexers by their methods.</summary>
    private static bool IsPropertyAccess(MemberInfo member) =>
        member is MethodInfo { IsSpecialName: true, Name: not ("get_Item" or "set_Item") and var name }
        && (name.StartsWith("get_", StringComparison.Ordinal) || name.StartsWith("set_", StringComparison.Ordinal));

    private static MethodInvoker? Invoker(MethodInfo? accessor) =>
        accessor == null || accessor.IsDefined(typeof(ScriptHiddenAttribute)) ? null : MethodInvoker.Create(accessor);

    /// <summary>Makes a script function. A static method that takes the stack works on it directly; others get converted arguments.</summary>
    private static ScriptFunction FunctionFor(MemberInfo[] methods)
    {
        var direct = (MethodInfo)methods[0];
        return direct.IsStatic && direct.GetParameters() is [var only] && only.ParameterType == typeof(LuaStack)
            ? direct.CreateDelegate<ScriptFunction>()
            : new ScriptMethod(Array.ConvertAll(methods, method => (MethodBase)method)).Call;
    }

    private ScriptFunction Getter(Func<object?, object?> get) => lua =>
    {
        lua.Push(get(lua.Object(1)));
        return 1;
    };

    private ScriptFunction Setter(Type type, Action<object?, object?> set)
    {
        var conversion = LuaConversion.To(type);
        return lua =>
        {
            set(lua.Object(1), conversion.Read(lua, 3));
            return 0;
        };
    }

    private static int Answer(LuaStack lua, string kind, params ReadOnlySpan<object?> values)
    {
        lua.Push(kind);
        foreach (var value in values)
        {
            if (value is ScriptFunction function)
                lua.PushUnguarded(function);
            else
                lua.Push(value);
        }

        return values.Length + 1;
    }
}
