namespace Hearth;

/// <summary>Lists the event systems; only one of them gets the touches.</summary>
internal sealed partial class UiSystem
{
    private readonly List<EventSystem> _eventSystems = [];

    /// <summary>The enabled event system that was created last.</summary>
    public EventSystem? EventSystem { get; private set; }

    public void Add(EventSystem system)
    {
        _eventSystems.Add(system);
        var old = EventSystem;
        EventSystem = _eventSystems.MaxBy(s => s.InstanceId);
        if (old != EventSystem)
            old?.EndPresses();
    }

    public void Remove(EventSystem system)
    {
        _eventSystems.Remove(system);
        EventSystem = _eventSystems.MaxBy(s => s.InstanceId);
    }

    /// <summary>Runs before the per-frame callbacks.</summary>
    public void PressesAndMoves() => EventSystem?.PressesAndMoves();

    /// <summary>Runs after the per-frame callbacks, so that these can still see what an ended touch was on.</summary>
    public void Releases() => EventSystem?.Releases();
}
