using System.Reflection;

namespace Hearth;

/// <summary>Finds the members that scripts see of an object or of a class, by their names.</summary>
/// <param name="faces">The listed classes and interfaces to look through, in this order.</param>
/// <param name="side">Members of the objects, or the static ones of the class.</param>
/// <param name="readable">The object's own class, if scripts may read the values that the faces do not show.</param>
internal sealed class ScriptMembers(ScriptClasses classes, Type[] faces, BindingFlags side, Type? readable = null)
{
    private readonly BindingFlags _flags = BindingFlags.Public | BindingFlags.FlattenHierarchy | side;

    /// <summary>Tells the host's Lua code what a member is, with the value or the functions that stand for it.</summary>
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

    /// <summary>Reading must not lead to doing, so callbacks are no values.</summary>
    private Func<object?, object?>? ValueNamed(string name) =>
        Array.Find(readable?.GetMember(name, _flags) ?? [], IsForScripts) switch
        {
            FieldInfo field when !field.FieldType.IsAssignableTo(typeof(Delegate)) => field.GetValue,
            PropertyInfo property when !property.PropertyType.IsAssignableTo(typeof(Delegate)) && property.GetIndexParameters().Length == 0
                && Invoker(property.GetGetMethod()) is { } get => get.Invoke,
            _ => null,
        };

    /// <summary>The method of that name with all its overloads, or none.</summary>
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

    /// <summary>What every object has leads to its type, and from there to everything: only its text is left.</summary>
    private static bool IsForScripts(MemberInfo member) =>
        (member.DeclaringType != typeof(object) && member.DeclaringType != typeof(Enum) || member.Name == nameof(ToString))
        && !member.IsDefined(typeof(ScriptHiddenAttribute), true)
        && !IsPropertyAccess(member);

    /// <summary>Properties go by their own names. Only indexers, which have none, go by their methods.</summary>
    private static bool IsPropertyAccess(MemberInfo member) =>
        member is MethodInfo { IsSpecialName: true, Name: not ("get_Item" or "set_Item") and var name }
        && (name.StartsWith("get_", StringComparison.Ordinal) || name.StartsWith("set_", StringComparison.Ordinal));

    private static MethodInvoker? Invoker(MethodInfo? accessor) =>
        accessor == null || accessor.IsDefined(typeof(ScriptHiddenAttribute)) ? null : MethodInvoker.Create(accessor);

    /// <summary>A static method that takes the stack works on it directly; all others get converted arguments.</summary>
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
