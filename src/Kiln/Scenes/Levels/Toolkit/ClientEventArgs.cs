namespace Tessel;

/// <summary>Arguments of an event on the toolkit's bus.</summary>
public class ClientEventBaseArgs(object? arg = null)
{
    public object? Arg = arg;

    public object? GetArg() => Arg;
}

/// <summary>A toolkit event with one unsigned number.</summary>
public class ClientEventUintArgs(uint value = 0) : ClientEventBaseArgs
{
    public uint UintArgs = value;

    public uint GetUintArgs() => UintArgs;
}

/// <summary>A toolkit event with an array of objects.</summary>
public class ClientEventParamArgs(object?[]? values = null) : ClientEventBaseArgs
{
    public object?[]? RealParams = values;

    public object? GetMoreParam(uint index) => RealParams![index];
}

/// <summary>A toolkit event with a flag.</summary>
public class ClientEventBoolArgs(bool value = false) : ClientEventBaseArgs
{
    public bool BoolArgs = value;
}

/// <summary>A toolkit event with a text.</summary>
public class ClientEventStringArgs(string? value = null) : ClientEventBaseArgs
{
    public string? StringArgs { get; set; } = value;
}

/// <summary>A toolkit event with a list that the firing code fills.</summary>
public class ClientEventListArgs : ClientEventBaseArgs
{
    public List<object?> ListArgs = [];
}
