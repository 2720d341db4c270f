namespace Hearth;

/// <summary>What a listener of a template is called with.</summary>
public enum ListenerArgument
{
    None,

    /// <summary>The value that the event itself carries.</summary>
    Value,

    /// <summary>Always the same: <see cref="StoredListener.Constant"/>.</summary>
    Constant,
}

/// <summary>A listener that a template carries: calls a method by name when an event comes.</summary>
/// <remarks>In JSON: { "Target": "Panel:zr.ui.Shop", "Method": "OnBuy", "Constant": 5 }.</remarks>
public sealed class StoredListener
{
    private object? _constant;

    /// <summary>An object, one of its components, or an asset.</summary>
    [Stored] public EngineObject? Target { get; set; }

    [Stored] public string Method { get; set; } = "";

    [Stored] public ListenerArgument Passes { get; set; }

    /// <summary>A bool, int, float, text, object, component or asset; writing one passes it.</summary>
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
