using Hearth;

/// <summary>Plays a state of the animator each time its object is shown.</summary>
public class AutoPlayAnimatorState : Behaviour
{
    [Stored] public string PlayStateName = "";

    private Animator? _animator;

    public void TryTurnToTargetAnimState()
    {
        if (_animator.IsAlive() && !string.IsNullOrEmpty(PlayStateName))
            _animator.Play(PlayStateName);
    }

    protected override void OnCreated() => _animator = GetComponent<Animator>();

    protected override void OnEnabled() => TryTurnToTargetAnimState();

    protected override void OnStart() => TryTurnToTargetAnimState();
}
