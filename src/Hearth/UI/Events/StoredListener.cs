namespace Hearth;

/// <summary>What a stored listener is called with; the numbers are those of templates.</summary>
public enum ListenerArgument
{
    None,

    /// <summary>The value that the event itself carries.</summary>
    EventValue,

    Bool,
    Number,
    Text,

    /// <summary>An object, a component or an asset.</summary>
    Object,
}

/// <summary>A listener that a template carries: a method by its name, and what it is called with.</summary>
public sealed class StoredListener
{
    /// <summary>An object, a component or an asset.</summary>
    [Stored] public EngineObject? Target { get; set; }

    [Stored] public string Method { get; set; } = "";

    [Stored] public ListenerArgument Argument { get; set; }

    [Stored] public bool Bool { get; set; }

    [Stored] public double Number { get; set; }

    [Stored] public string Text { get; set; } = "";

    [Stored] public EngineObject? Object { get; set; }

    internal void Call(object? eventValue)
    {
        if (!Target.IsAlive())
            return;
        if (NamedMethod.Find(Target.GetType(), Method) is { } method)
            method.Run(Target, ArgumentFor(eventValue));
        else
            Log.Error($"{Target.Name} has no method \"{Method}\" for a listener of its template");
    }

    private object? ArgumentFor(object? eventValue) => Argument switch
    {
        ListenerArgument.EventValue => eventValue,
        ListenerArgument.Bool => Bool,
        ListenerArgument.Number => Number,
        ListenerArgument.Text => Text,
        ListenerArgument.Object => Object,
        _ => null,
    };
}
