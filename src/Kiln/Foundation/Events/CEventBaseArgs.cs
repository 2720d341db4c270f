using Hearth;

/// <summary>What a client event carries; which record an id carries is agreed between firer and listener.</summary>
[ScriptVisible]
public class CEventBaseArgs(object? arg)
{
    public object? arg = arg;

    public CEventBaseArgs() : this(null) { }
}

/// <summary>A client event with any number of objects.</summary>
[ScriptVisible]
public class CEventEventParamArgs(object?[]? moreParam) : CEventBaseArgs
{
    public CEventEventParamArgs() : this(null) { }

    public object?[]? Values => moreParam;

    public object? GetMoreParam(uint index) => moreParam![index];
}
