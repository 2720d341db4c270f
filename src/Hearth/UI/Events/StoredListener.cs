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
/// <remarks>In JSON: { "Target": "Panel:zr.ui.Shop", "Method": "OnBuy", "Argument": 5 }.</remarks>
public sealed class StoredListener
{
    /// <summary>An object, one of its components, or an asset.</summary>
    [Stored] public EngineObject? Target { get; set; }

    [Stored] public string Method { get; set; } = "";

    [Stored] public ListenerArgument Passes { get; set; }

    /// <summary>A bool, int, float, text, object, component or asset.</summary>
    [Stored] public object? Constant { get; set; }
}
