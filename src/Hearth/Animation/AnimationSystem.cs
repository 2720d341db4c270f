namespace Hearth;

/// <summary>A component that advances with game time, after the per-frame callbacks.</summary>
internal interface IAnimated
{
    /// <summary>Set by the animation system while the component is in its list.</summary>
    bool IsListed { get; set; }

    /// <summary>If true, the component advances after the others, because it changes the pose that they leave.</summary>
    bool FollowsPose => false;

    void Advance(float seconds);
}

/// <summary>Advances animators, clip animations, timelines, particles and trails, then springs.</summary>
internal sealed class AnimationSystem
{
    private readonly List<Entry> _leaders = [];
    private readonly List<Entry> _followers = [];

    /// <summary>The component advances from the next step on, while it is enabled and active.</summary>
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

    /// <summary>Advances the first entries, as many as given, and drops those that have stopped.</summary>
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
