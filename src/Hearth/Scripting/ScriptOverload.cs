using System.Buffers;
using System.Reflection;

namespace Hearth;

/// <summary>Calls one C# method or constructor with arguments from the Lua stack, and pushes its results.</summary>
/// <remarks>
/// Out and ref values are additional results. A call may name a place for each out value, as in f(a, nil), which is not read:
/// it chooses between f(a) and f(a, out b). A generic method takes its type, a class, as first argument.
/// </remarks>
internal sealed class ScriptOverload
{
    /// <summary>Rating of each surplus argument; higher than any difference in type.</summary>
    private const int Surplus = 50;

    private readonly MethodBase _method;
    private readonly ScriptParameter[] _parameters = [];
    private readonly Func<object?, Span<object?>, object?> _invoke = null!;
    private readonly bool _hasResult;
    private readonly Dictionary<Type, ScriptOverload> _closed = [];

    public ScriptOverload(MethodBase method)
    {
        _method = method;
        if (method.IsGenericMethodDefinition)
            return;

        _parameters = Array.ConvertAll(method.GetParameters(), parameter => new ScriptParameter(parameter));
        _hasResult = method is ConstructorInfo || ((MethodInfo)method).ReturnType != typeof(void);
        if (method is ConstructorInfo constructor)
        {
            var invoker = ConstructorInvoker.Create(constructor);
            _invoke = (_, arguments) => invoker.Invoke(arguments);
        }
        else
        {
            _invoke = MethodInvoker.Create(method).Invoke;
        }
    }

    public string Name => $"{_method.DeclaringType?.Name}.{_method.Name}";

    /// <summary>Rates how far the arguments are from the parameters: first by their count, then by their types.</summary>
    public int Fit(LuaStack lua, int first)
    {
        if (_method.IsGenericMethodDefinition)
            return Closed(lua, first)?.Fit(lua, first + 1) ?? LuaConversion.Never;

        var sum = 0;
        var hasPlaces = HasPlaces(lua, first);
        foreach (var parameter in _parameters)
        {
            if (parameter.Passing != Passing.Out)
                sum += parameter.Fit(lua, ref first);
            else if (hasPlaces)
                first++;
            else
                sum += LuaConversion.Near;
        }
        return sum + Surplus * Math.Max(0, lua.Count - first + 1);
    }

    public int Call(LuaStack lua, int first)
    {
        if (_method.IsGenericMethodDefinition)
        {
            var closed = Closed(lua, first) ?? throw new ArgumentException($"{Name} needs a class as first argument");
            return closed.Call(lua, first + 1);
        }

        var rented = ArrayPool<object?>.Shared.Rent(_parameters.Length);
        var arguments = rented.AsSpan(0, _parameters.Length);
        try
        {
            var hasPlaces = HasPlaces(lua, first);
            for (var i = 0; i < arguments.Length; i++)
            {
                var isOut = _parameters[i].Passing == Passing.Out;
                arguments[i] = isOut ? null : _parameters[i].Read(lua, ref first);
                first += isOut && hasPlaces ? 1 : 0;
            }
            var result = _invoke(_method.IsStatic ? null : lua.Object(1), arguments);
            return PushResults(lua, result, arguments);
        }
        finally
        {
            arguments.Clear();
            ArrayPool<object?>.Shared.Return(rented);
        }
    }

    /// <summary>
    /// Whether the call has an argument for every parameter, also for those that only return a value.
    /// If the last parameter takes any number of arguments, their count cannot tell, and the call names no places.
    /// </summary>
    private bool HasPlaces(LuaStack lua, int first) =>
        lua.Count - first + 1 == _parameters.Length && _parameters is not [.., { Passing: Passing.Rest }];

    private int PushResults(LuaStack lua, object? result, ReadOnlySpan<object?> arguments)
    {
        var count = 0;
        if (_hasResult)
        {
            lua.Push(result);
            count++;
        }

        for (var i = 0; i < arguments.Length; i++)
        {
            if (_parameters[i].Passing is not (Passing.Out or Passing.Ref))
                continue;

            lua.Push(arguments[i]);
            count++;
        }

        return count;
    }

    private ScriptOverload? Closed(LuaStack lua, int index)
    {
        if (lua.Object(index) is not Type type || !lua.Env.Classes.Contains(type))
            return null;
        if (!_closed.TryGetValue(type, out var closed))
            _closed[type] = closed = new ScriptOverload(((MethodInfo)_method).MakeGenericMethod(type));
        return closed;
    }
}
