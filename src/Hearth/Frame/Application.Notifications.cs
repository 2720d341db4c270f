namespace Hearth;

public sealed partial class Application
{
    private bool _quitRequested;

    public static event Action? LowMemory;

    /// <summary>Raised after the quit callbacks, when all objects are destroyed: the time to save data to disk.</summary>
    internal event Action? Ended;

    /// <summary>True once the program has quit; further steps do nothing.</summary>
    public bool HasEnded { get; private set; }

    /// <summary>Ends the program in the last step of this frame; the code after the call still runs.</summary>
    public static void Quit() => Current._quitRequested = true;

    /// <summary>Notifies all created components that the window gained or lost the focus.</summary>
    internal void TellFocus(bool focused) =>
        TellAll(static (component, value) => component.OnApplicationFocus(value), focused);

    /// <summary>Notifies all created components that the program was paused or resumed.</summary>
    internal void TellPause(bool paused) =>
        TellAll(static (component, value) => component.OnApplicationPause(value), paused);

    internal void TellLowMemory()
    {
        foreach (Action listener in LowMemory?.GetInvocationList() ?? [])
            Guard.Run(listener);
    }

    private void End()
    {
        HasEnded = true;
        TellAll(static (component, _) => component.OnApplicationQuit(), true);
        _scenes.DestroyEverything();
        if (Ended is not null)
            Guard.Run(Ended);
    }

    private void TellAll(Action<Component, bool> tell, bool value)
    {
        using var components = new Snapshot<Component>();
        foreach (var scene in _scenes.All)
        {
            foreach (var root in scene.RootList)
                root.GetComponentsInChildren(components.Items, includeInactive: true);
        }
        foreach (var component in components.Items)
        {
            if (component.IsCreated)
                Guard.Run(tell, component, value);
        }
    }
}
