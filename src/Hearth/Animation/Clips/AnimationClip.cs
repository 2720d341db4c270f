namespace Hearth;

/// <summary>One movement: bone poses, values that change over time, and events.</summary>
/// <remarks>All objects that play a clip share it and its events.</remarks>
public sealed class AnimationClip : Asset
{
    private ClipEvent[] _events = [];
    private float[] _eventTimes = [];

    /// <summary>Length in seconds.</summary>
    public float Length { get; init; }

    public bool Loop { get; set; }

    public BoneTrack[] Bones { get; init; } = [];

    public ValueTrack[] Values { get; init; } = [];

    /// <summary>Sorted by time. An event outside the clip fires at its nearest end.</summary>
    public IReadOnlyList<ClipEvent> Events
    {
        get => _events;
        set
        {
            _events = [.. value.OrderBy(e => e.Time)];
            _eventTimes = Array.ConvertAll(_events, e => e.Time);
        }
    }

    /// <summary>Times of the events alone, for code that looks for due events in every frame.</summary>
    internal ReadOnlySpan<float> EventTimes => _eventTimes;

    /// <summary>Adds an event, even while the clip plays.</summary>
    public void AddEvent(ClipEvent added) => Events = [.. _events, added];

    private protected override EngineObject CreateCopy() =>
        new AnimationClip { Name = Name, Length = Length, Loop = Loop, Bones = Bones, Values = Values, Events = _events };
}
