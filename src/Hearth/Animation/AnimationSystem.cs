namespace Hearth;

/// <summary>Something that moves on with game time after the per-frame callbacks.</summary>
internal interface IAnimated
{
    void Advance(float seconds);
}

/// <summary>Advances animators, clip animations, timelines, particles, trails and springs.</summary>
internal sealed class AnimationSystem
{
    private readonly List<IAnimated> _running = [];
    private readonly List<IAnimated> _step = [];

    public void Add(IAnimated animated) => _running.Add(animated);

    public void Remove(IAnimated animated) => _running.Remove(animated);

    public void Advance(float seconds)
    {
        _step.AddRange(_running);
        foreach (var animated in _step)
        {
            try
            {
                animated.Advance(seconds);
            }
            catch (Exception failure)
            {
                Log.Exception(failure);
            }
        }
        _step.Clear();
    }
}
