using Hearth;

namespace zr;

/// <summary>Receives the result of a routine.</summary>
[ScriptVisible]
public class ObjectWrapper
{
    public object? obj;
}

/// <summary>Receives an engine object as the result of a routine.</summary>
public class ObjWrapper
{
    public EngineObject? obj;
}
