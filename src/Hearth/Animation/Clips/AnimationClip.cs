namespace Hearth;

/// <summary>One movement: bone poses, values that change over time, and events.</summary>
/// <remarks>All objects that play a clip share it and its events.</remarks>
public sealed class AnimationClip : Asset
{
    private ClipEvent[] _events = [];

    /// <summary>Length in seconds.</summary>
    public float Length { get; init; }

    public bool Loop { get; set; }

    public BoneTrack[] Bones { get; init; } = [];

    public ValueTrack[] Values { get; init; } = [];

    /// <summary>Sorted by time. An event outside the clip fires at its nearest end.</summary>
    public IReadOnlyList<ClipEvent> Events
    {
        get => _events;
        set => _events = [.. value.OrderBy(e => e.Time)];
    }

    /// <summary>The events for code that reads them in every frame; allocates nothing.</summary>
    internal ReadOnlySpan<ClipEvent> EventSpan => _events;

    /// <summary>Adds an event, even while the clip plays.</summary>
    public void AddEvent(ClipEvent added)
    {
        var at = _events.Length;
        while (at > 0 && _events[at - 1].Time > added.Time)
            at--;
        _events = [.. _events[..at], added, .. _events[at..]];
    }

    private protected override EngineObject CreateCopy() =>
        new AnimationClip { Name = Name, Length = Length, Loop = Loop, Bones = Bones, Values = Values, Events = _events };
}
