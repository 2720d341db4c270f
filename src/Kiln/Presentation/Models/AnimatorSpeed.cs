using Hearth;

/// <summary>Sets the speed of the animator beside it.</summary>
[ScriptVisible]
public class AnimatorSpeed : Behaviour
{
    private Animator? _animator;

    public float Speed
    {
        set
        {
            if (_animator.IsAlive())
                _animator.Speed = value;
        }
    }

    protected override void OnCreated() => _animator = GetComponent<Animator>();
}
