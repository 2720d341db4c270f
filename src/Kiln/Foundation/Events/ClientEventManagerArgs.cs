namespace zr;

/// <summary>What an event of the generic bus carries.</summary>
public class ClientEventBaseArgs(object? arg)
{
    public object? Arg = arg;

    public ClientEventBaseArgs() : this(null) { }

    public object? GetArg() => Arg;
}

/// <summary>An event with a flag.</summary>
public class ClientEventBoolArgs(bool value) : ClientEventBaseArgs
{
    public bool BoolArgs = value;

    public ClientEventBoolArgs() : this(false) { }
}

/// <summary>An event with one unsigned number.</summary>
public class ClientEventUintArgs(uint value) : ClientEventBaseArgs
{
    public uint UintArgs = value;

    public ClientEventUintArgs() : this(0) { }

    public uint GetUintArgs() => UintArgs;
}

/// <summary>An event with a text.</summary>
public class ClientEventStringArgs(string? value) : ClientEventBaseArgs
{
    public string? StringArgs { get; set; } = value;

    public ClientEventStringArgs() : this(null) { }
}

/// <summary>An event with an array of objects.</summary>
public class ClientEventParamArgs(object?[]? moreParam) : ClientEventBaseArgs
{
    public ClientEventParamArgs() : this(null) { }

    public object? GetMoreParam(uint index) => moreParam![index];
}

/// <summary>An event with a list that the firing code fills.</summary>
public class ClientEventListArgs : ClientEventBaseArgs
{
    public readonly List<object?> ListArgs = [];
}
