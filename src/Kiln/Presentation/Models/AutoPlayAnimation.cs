using Hearth;

/// <summary>Plays a clip each time its object is shown.</summary>
public class AutoPlayAnimation : Behaviour
{
    [Stored] public string clipName = "";

    private ClipAnimation? _animation;

    protected override void OnCreated() => _animation = GetComponent<ClipAnimation>();

    protected override void OnEnabled()
    {
        if (_animation.IsAlive())
            _animation.Play(clipName);
    }
}
