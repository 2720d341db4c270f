namespace Hearth;

/// <summary>A movement: poses of bones, courses of values, and events on the way.</summary>
/// <remarks>Clips are shared by all that play them, their events too.</remarks>
public sealed class AnimationClip : Asset
{
    private ClipEvent[] _events = [];

    /// <summary>In seconds.</summary>
    public float Length { get; init; }

    public bool Loop { get; set; }

    public BoneTrack[] Bones { get; init; } = [];

    public ValueTrack[] Values { get; init; } = [];

    /// <summary>In order of time; one outside the clip counts at its nearest end. Writing it replaces them all.</summary>
    public IReadOnlyList<ClipEvent> Events
    {
        get => _events;
        set => _events = [.. value.OrderBy(e => e.Time)];
    }

    /// <summary>The same for those who look at them in every frame.</summary>
    internal ReadOnlySpan<ClipEvent> EventSpan => _events;

    /// <summary>Also while the clip plays.</summary>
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
