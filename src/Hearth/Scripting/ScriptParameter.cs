using System.Reflection;

namespace Hearth;

/// <summary>How a parameter of a C# method is passed in a call from a script.</summary>
internal enum Passing
{
    /// <summary>An argument.</summary>
    In,

    /// <summary>An additional result.</summary>
    Out,

    /// <summary>An argument, and an additional result.</summary>
    Ref,

    /// <summary>All remaining arguments.</summary>
    Rest,
}

/// <summary>One parameter of a C# method that scripts call.</summary>
internal sealed class ScriptParameter
{
    private readonly LuaConversion _conversion;
    private readonly Type _type;
    private readonly bool _isOptional;
    private readonly object? _default;

    public ScriptParameter(ParameterInfo info)
    {
        var byReference = info.ParameterType.IsByRef;
        _type = byReference ? info.ParameterType.GetElementType()! : info.ParameterType;
        _isOptional = info.HasDefaultValue;
        _default = _isOptional ? info.DefaultValue : null;
        Passing = info.IsDefined(typeof(ParamArrayAttribute)) ? Passing.Rest
            : !byReference || info.IsIn ? Passing.In
            : info.IsOut ? Passing.Out
            : Passing.Ref;
        _conversion = LuaConversion.To(Passing == Passing.Rest ? _type.GetElementType()! : _type);
    }

    public Passing Passing { get; }

    /// <summary>Rates the arguments from an index on, and moves the index past those that this parameter takes.</summary>
    public int Fit(LuaStack lua, ref int next)
    {
        if (Passing == Passing.Rest)
            return FitRest(lua, ref next);
        if (next > lua.Count)
            return _isOptional ? LuaConversion.Far : LuaConversion.Never;
        return _conversion.Fit(lua, next++);
    }

    public object? Read(LuaStack lua, ref int next)
    {
        if (Passing == Passing.Rest)
            return ReadRest(lua, ref next);
        if (next <= lua.Count)
            return _conversion.Read(lua, next++);
        return _isOptional ? _default : throw new ArgumentException($"argument {next} is missing");
    }

    private int FitRest(LuaStack lua, ref int next)
    {
        var sum = LuaConversion.Far;
        while (next <= lua.Count)
            sum += _conversion.Fit(lua, next++);
        return sum;
    }

    private object ReadRest(LuaStack lua, ref int next)
    {
        if (next == lua.Count && _type.IsInstanceOfType(lua.Object(next)))
            return lua.Object(next++)!;

        var rest = Array.CreateInstance(_type.GetElementType()!, lua.Count - next + 1);
        for (var i = 0; i < rest.Length; i++)
            rest.SetValue(_conversion.Read(lua, next++), i);
        return rest;
    }
}
