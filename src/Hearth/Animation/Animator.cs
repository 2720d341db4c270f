namespace Hearth;

/// <summary>When an animator spares itself the posing of bones; time and events go on in every case.</summary>
public enum AnimatorCulling
{
    Always = 0,

    /// <summary>Poses only while a camera sees the figure.</summary>
    Transforms = 1,

    /// <summary>The same; kept apart for its readers.</summary>
    Completely = 2,
}

/// <summary>Plays the states of a figure and moves its bones.</summary>
public sealed partial class Animator : Component, IAnimated
{
    private AnimatorStates? _states;

    [Stored]
    public AnimatorStates? States
    {
        get => _states;
        set
        {
            _states = value;
            Rebind();
        }
    }

    /// <summary>0 freezes; anything above is used exactly as given.</summary>
    [Stored] public float Speed { get; set; } = 1;

    [Stored] public AnimatorCulling Culling { get; set; }

    /// <summary>Kept for its readers, nothing acts on it.</summary>
    [Stored] public int UpdateMode { get; set; }

    /// <summary>In the order of their states; empty without states.</summary>
    public IReadOnlyList<AnimationClip> Clips => _states?.Clips ?? [];

    /// <summary>A number for a name that is the same in every run.</summary>
    public static int Hash(string name)
    {
        var hash = 2166136261;
        foreach (var letter in name)
            hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }

    /// <summary>First clip of that name.</summary>
    public AnimationClip? FindClip(string name)
    {
        foreach (var clip in Clips)
        {
            if (clip.Name == name)
                return clip;
        }
        return null;
    }

    /// <param name="layer">0 is the base and the only one; -1 stands for it.</param>
    public bool HasState(int layer, int hash) => layer is 0 or -1 && _states?.Find(hash) is not null;

    internal override void OnActivated() => Restart();

    protected internal override void OnEnabled() => Application.Animations.Add(this);

    bool IAnimated.IsListed { get; set; }
}
