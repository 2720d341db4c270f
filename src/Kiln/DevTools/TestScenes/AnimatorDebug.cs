using Hearth;

/// <summary>Logs the state of its object's animator.</summary>
public class AnimatorDebug : Behaviour
{
    private Animator? _animator;
    private int _lastState;

    /// <summary>Logs changes of state and, in every frame, whether the state is <see cref="m_AnimationName"/>.</summary>
    [Stored] public bool m_DebugInfo;
    [Stored] public string m_AnimationName = "";

    /// <summary>States whose ids are logged first, so that later lines can be understood.</summary>
    [Stored] public List<string> m_DebugAnimation = [];

    protected override void OnEnabled()
    {
        _animator = GetComponent<Animator>();
        foreach (var name in m_DebugAnimation.Where(name => !string.IsNullOrEmpty(name)))
            Log.Info($"{name} id: {Animator.Hash(name)}");
    }

    protected override void OnUpdate()
    {
        if (!m_DebugInfo || !_animator.IsAlive())
            return;

        if (_animator.CurrentState != _lastState)
        {
            _lastState = _animator.CurrentState;
            Log.Info($"{_lastState}");
        }

        Log.Info($"IsPlaying:{_lastState == Animator.Hash(m_AnimationName)}");
    }
}
