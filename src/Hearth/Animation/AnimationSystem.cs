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
    private readonly List<Entry> _leaders = [];
    private readonly List<Entry> _followers = [];

    /// <summary>From the next step on, for as long as it is enabled and active.</summary>
    public void Add<T>(T animated) where T : Component, IAnimated
    {
        if (animated.IsListed)
            return;
        animated.IsListed = true;
        (animated.FollowsPose ? _followers : _leaders).Add(new Entry(animated, animated));
    }

    public void Advance(float seconds)
    {
        var (leaders, followers) = (_leaders.Count, _followers.Count);
        Advance(_leaders, leaders, seconds);
        Advance(_followers, followers, seconds);
    }

    /// <summary>Advances the first so many, and drops those of them that have stopped.</summary>
    private static void Advance(List<Entry> listed, int count, float seconds)
    {
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            if (i + Prefetch.Lead < count)
                Prefetch.Of(listed[i + Prefetch.Lead].Component);
            var entry = listed[i];
            if (!entry.Component.IsRunning)
            {
                entry.Animated.IsListed = false;
                continue;
            }
            if (kept < i)
                listed[kept] = entry;
            kept++;
            Guard.Run(static (moved, time) => moved.Advance(time), entry.Animated, seconds);
        }
        listed.RemoveRange(kept, count - kept);
    }

    private readonly record struct Entry(Component Component, IAnimated Animated);
}
