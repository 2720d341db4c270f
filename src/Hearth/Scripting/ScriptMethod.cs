using System.Reflection;

namespace Hearth;

/// <summary>One method with all its overloads, or a class's constructors, for calls from scripts.</summary>
internal sealed class ScriptMethod(MethodBase[] overloads)
{
    private readonly ScriptOverload[] _overloads = Array.ConvertAll(overloads, method => new ScriptOverload(method));

    /// <summary>Index of the first argument: 1 for static methods, else 2, after the object or the constructor's class.</summary>
    private readonly int _first = overloads[0].IsStatic ? 1 : 2;

    /// <summary>Calls the overload that fits the arguments best.</summary>
    public int Call(LuaStack lua)
    {
        if (_first == 2 && lua.Kind(1) != LuaKind.Object)
            throw new ArgumentException($"{_overloads[0].Name} needs an object before it, and a colon between them");
        return Choose(lua).Call(lua, _first);
    }

    private ScriptOverload Choose(LuaStack lua)
    {
        var best = _overloads[0];
        if (_overloads.Length == 1)
            return best;

        var least = LuaConversion.Never;
        foreach (var overload in _overloads)
        {
            var fit = overload.Fit(lua, _first);
            if (fit >= least)
                continue;

            least = fit;
            best = overload;
        }

        return least < LuaConversion.Never ? best : throw new ArgumentException($"no {best.Name} takes these arguments");
    }
}
