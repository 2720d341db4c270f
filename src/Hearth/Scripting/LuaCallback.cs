/*
 * Wraps a Lua function so that C# code can hold it as a delegate of a requested type. From gets
 * the shared callback of a function from the environment, and As binds a Run or Ask method with
 * fitting type arguments to it. The delegate's target is this object, which keeps it alive while
 * the environment holds it only weakly.
 */
using System.Reflection;

namespace Hearth;

/// <summary>A Lua function that C# calls through delegates.</summary>
/// <remarks>A function gives the same delegate while that is in use, so that scripts can unsubscribe it.</remarks>
internal sealed class LuaCallback(LuaFunction function)
{
    /// <summary>
    /// GetMethods finds public methods only, so each Run and Ask must stay public to be chosen.
    /// </summary>
    private static readonly MethodInfo[] _methods = typeof(LuaCallback).GetMethods();

    private readonly Dictionary<Type, Delegate> _delegates = [];

    public LuaFunction Function { get; } = function;

    public static Delegate From(LuaStack lua, int index, Type type) => lua.Env.CallbackOf(lua, index).As(type);

    public void Run() => Function.Call();

    public void Run<A>(A a) => Function.Call(a);

    public void Run<A, B>(A a, B b) => Function.Call(a, b);

    public void Run<A, B, C>(A a, B b, C c) => Function.Call(a, b, c);

    public void Run<A, B, C, D>(A a, B b, C c, D d) => Function.Call(a, b, c, d);

    public void Run<A, B, C, D, E>(A a, B b, C c, D d, E e) => Function.Call(a, b, c, d, e);

    public R? Ask<R>() => Answer<R>();

    public R? Ask<A, R>(A a) => Answer<R>(a);

    public R? Ask<A, B, R>(A a, B b) => Answer<R>(a, b);

    public R? Ask<A, B, C, R>(A a, B b, C c) => Answer<R>(a, b, c);

    public R? Ask<A, B, C, D, R>(A a, B b, C c, D d) => Answer<R>(a, b, c, d);

    /// <summary>
    /// No result or nil gives the default, such as false for bool.
    /// </summary>
    private R? Answer<R>(params ReadOnlySpan<object?> arguments) =>
        Function.Call(arguments, [typeof(R)]) is [{ } answer, ..] ? (R)answer : default;

    private Delegate As(Type type)
    {
        if (_delegates.TryGetValue(type, out var known))
            return known;

        var invoke = type.GetMethod("Invoke") ?? throw new ArgumentException($"{type.Name} is no kind of function");
        var types = invoke.GetParameters().Select(parameter => parameter.ParameterType).ToList();
        var name = nameof(Run);
        if (invoke.ReturnType != typeof(void))
        {
            name = nameof(Ask);
            types.Add(invoke.ReturnType);
        }

        // A Func<int, bool> has the types int and bool and so gets Ask<A, R>. An Action has none
        // and gets the plain Run, on which MakeGenericMethod would throw.
        var method = Array.Find(_methods, method => method.Name == name && method.GetGenericArguments().Length == types.Count)
            ?? throw new ArgumentException($"{type.Name} has too many parameters for a script");
        if (types.Count > 0)
            method = method.MakeGenericMethod([.. types]);
        return _delegates[type] = method.CreateDelegate(type, this);
    }
}
