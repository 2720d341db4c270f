namespace Hearth;

/// <summary>A component that moves on with game time after the per-frame callbacks.</summary>
internal interface IAnimated
{
    /// <summary>Belongs to the animation system, which thereby knows what it has listed already.</summary>
    bool IsListed { get; set; }

    /// <summary>It works on the pose that the others leave, and so comes after them.</summary>
    bool FollowsPose => false;

    void Advance(float seconds);
}

/// <summary>Advances animators, clip animations, particles and trails, and then springs.</summary>
internal sealed class AnimationSystem
{
    private readonly List<(Component Component, IAnimated Animated)> _listed = [];

    /// <summary>From the next step on, for as long as it is enabled and active.</summary>
    public void Add<T>(T animated) where T : Component, IAnimated
    {
        if (animated.IsListed)
            return;
        animated.IsListed = true;
        _listed.Add((animated, animated));
    }

    public void Advance(float seconds)
    {
        DropStopped();
        var count = _listed.Count;
        Advance(seconds, count, followers: false);
        Advance(seconds, count, followers: true);
    }

    private void Advance(float seconds, int count, bool followers)
    {
        for (var i = 0; i < count; i++)
        {
            var (component, animated) = _listed[i];
            if (animated.FollowsPose == followers && component.IsRunning)
                Guard.Run(static (moved, time) => moved.Advance(time), animated, seconds);
        }
    }

    private void DropStopped()
    {
        var kept = 0;
        for (var i = 0; i < _listed.Count; i++)
        {
            if (_listed[i].Component.IsRunning)
                _listed[kept++] = _listed[i];
            else
                _listed[i].Animated.IsListed = false;
        }
        _listed.RemoveRange(kept, _listed.Count - kept);
    }
}
