using Hearth;

/// <summary>What a client event carries; sender and listeners agree on the class for each id.</summary>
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
