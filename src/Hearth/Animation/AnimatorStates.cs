namespace Hearth;

/// <summary>One state of an animator: a clip played under a name.</summary>
/// <param name="SpeedParameter">Name of the parameter that multiplies its speed, or empty.</param>
public sealed record AnimatorState(string Name, AnimationClip Clip, string SpeedParameter = "")
{
    public int Hash { get; } = Animator.Hash(Name);

    internal int SpeedHash { get; } = Animator.Hash(SpeedParameter);

    /// <summary>The clip's track for each of the animator's bones; null = this state leaves the bone neutral.</summary>
    internal BoneTrack?[] Tracks { get; set; } = [];
}

/// <summary>The states shared by all animators of one kind of figure.</summary>
public sealed class AnimatorStates : Asset
{
    /// <summary>Most neutral poses kept for sharing. Each model that uses these states needs one.</summary>
    private const int MostNeutralPoses = 8;

    private readonly Dictionary<int, AnimatorState> _byHash = [];
    private readonly List<BonePose[]> _neutralPoses = [];

    /// <param name="parameters">Initial values by name.</param>
    public AnimatorStates(IReadOnlyList<AnimatorState> states, string? defaultState = null,
        IReadOnlyDictionary<string, float>? parameters = null)
    {
        States = states;
        Parameters = parameters ?? new Dictionary<string, float>();
        Clips = states.Select(state => state.Clip).Distinct().ToArray();
        foreach (var state in states)
            _byHash.TryAdd(state.Hash, state);
        Default = states.FirstOrDefault(state => state.Name == defaultState) ?? states.FirstOrDefault();
        BonePaths = ListBones(states);
    }

    public IReadOnlyList<AnimatorState> States { get; }

    public IReadOnlyList<AnimationClip> Clips { get; }

    public IReadOnlyDictionary<string, float> Parameters { get; }

    /// <summary>The state that plays when an animator is activated.</summary>
    public AnimatorState? Default { get; }

    /// <summary>Paths of all bones that any state moves.</summary>
    internal string[] BonePaths { get; }

    public AnimatorState? Find(int hash) => _byHash.GetValueOrDefault(hash);

    /// <summary>Gives all figures of a model one list for their neutral pose. A crowd's separate lists would fill the processor's cache.</summary>
    internal BonePose[] Share(BonePose[] neutral)
    {
        if (_neutralPoses.Find(known => known.AsSpan().SequenceEqual(neutral)) is { } shared)
            return shared;
        if (_neutralPoses.Count == MostNeutralPoses)
            _neutralPoses.RemoveAt(0);
        _neutralPoses.Add(neutral);
        return neutral;
    }

    private protected override EngineObject CreateCopy() => new AnimatorStates(States, Default?.Name, Parameters) { Name = Name };

    private static string[] ListBones(IReadOnlyList<AnimatorState> states)
    {
        var places = new Dictionary<string, int>();
        foreach (var track in states.SelectMany(state => state.Clip.Bones))
            places.TryAdd(track.Path, places.Count);
        foreach (var state in states)
        {
            state.Tracks = new BoneTrack?[places.Count];
            foreach (var track in state.Clip.Bones)
                state.Tracks[places[track.Path]] = track;
        }
        return [.. places.Keys];
    }
}
