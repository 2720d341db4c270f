namespace Hearth;

/// <summary>When an animator skips posing its bones; time and events always go on.</summary>
public enum AnimatorCulling
{
    Always = 0,

    /// <summary>Skips posing while no camera sees the figure, unless the clip also drives other values.</summary>
    Transforms = 1,

    /// <summary>Acts like <see cref="Transforms"/>; a separate value for code that reads it.</summary>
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

    /// <summary>Factor of the playing speed; 0 freezes the figure.</summary>
    [Stored] public float Speed { get; set; } = 1;

    [Stored] public AnimatorCulling Culling { get; set; }

    /// <summary>The component that gets the clips' events. Those for which it has no method go to all components of the object.</summary>
    public Component? EventReceiver { get; set; }

    /// <summary>Only stored; nothing acts on it.</summary>
    [Stored] public int UpdateMode { get; set; }

    /// <summary>All clips, in the order of their states.</summary>
    public IReadOnlyList<AnimationClip> Clips => _states?.Clips ?? [];

    /// <summary>Turns a name into a number that is the same in every run.</summary>
    public static int Hash(string name)
    {
        var hash = 2166136261;
        foreach (var letter in name)
            hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }

    public AnimationClip? FindClip(string name)
    {
        foreach (var clip in Clips)
        {
            if (clip.Name == name)
                return clip;
        }
        return null;
    }

    /// <param name="layer">0, the only layer, or -1, which means the same.</param>
    public bool HasState(int layer, int hash) => layer is 0 or -1 && _states?.Find(hash) is not null;

    internal override void OnActivated() => Restart();

    protected internal override void OnEnabled() => Application.Animations.Add(this);

    bool IAnimated.IsListed { get; set; }
}
