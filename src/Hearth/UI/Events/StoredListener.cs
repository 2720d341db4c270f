namespace Hearth;

/// <summary>The argument of a stored listener.</summary>
public enum ListenerArgument
{
    None,

    /// <summary>The event's own value.</summary>
    Value,

    /// <summary>The fixed value <see cref="StoredListener.Constant"/>.</summary>
    Constant,
}

/// <summary>A listener stored in a template, which calls a method by name.</summary>
/// <remarks>In JSON: { "Target": "Panel:zr.ui.Shop", "Method": "OnBuy", "Constant": 5 }.</remarks>
public sealed class StoredListener
{
    private object? _constant;

    /// <summary>An object, one of its components, or an asset.</summary>
    [Stored] public EngineObject? Target { get; set; }

    [Stored] public string Method { get; set; } = "";

    [Stored] public ListenerArgument Passes { get; set; }

    /// <summary>A bool, int, float, text, object, component or asset. Setting it makes it the argument.</summary>
    [Stored]
    public object? Constant
    {
        get => _constant;
        set
        {
            _constant = value;
            if (value is not null)
                Passes = ListenerArgument.Constant;
        }
    }

    internal void Call(object? eventValue)
    {
        if (!Target.IsAlive())
            return;
        if (NamedMethod.Find(Target.GetType(), Method) is { } method)
            method.Run(Target, ArgumentFor(eventValue));
        else
            Log.Error($"{Target.Name} has no method \"{Method}\" for a listener of its template");
    }

    private object? ArgumentFor(object? eventValue) => Passes switch
    {
        ListenerArgument.Value => eventValue,
        ListenerArgument.Constant => Constant,
        _ => null,
    };
}
