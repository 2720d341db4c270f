using Hearth;

namespace zr;

/// <summary>Receives the result of a routine.</summary>
[ScriptVisible]
public class ObjectWrapper
{
    public object? obj;
}

/// <summary>The same for engine objects.</summary>
public class ObjWrapper
{
    public EngineObject? obj;
}
