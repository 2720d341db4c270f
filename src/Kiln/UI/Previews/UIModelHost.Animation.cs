using Hearth;

/// <remarks>The model is revealed when its first clip begins, or at once if it has none.</remarks>
public abstract partial class UIModelHost
{
    private const string NoAnimation = "None";

    /// <summary>Seconds of the fade between two clips of a queue.</summary>
    private const float QueueFade = 0.1f;

    /// <summary>Clips played on every loaded model.</summary>
    [Stored] public List<string>? m_AnimationQueueBind;

    public List<string> m_AnimationQueue = [];

    private string _animation = NoAnimation;
    private int _nextInQueue;
    private bool _isQueueDue;

    /// <summary>Whether the opening clips are over; drags must wait for this.</summary>
    private bool _isOpeningOver = true;

    protected AnimationController? Controller { get; private set; }

    protected SkillEffectPlayer? EffectPlayer { get; private set; }

    protected bool PlaysActionEffects => m_EnabledEffect && m_EnabledActionEffect;

    /// <summary>Whether a clip that is already playing is rewound, without a fade into itself.</summary>
    protected virtual bool OnlyRewinds => false;

    public void SetAnimatorCullMode(AnimatorCulling mode) => Controller?.CullMode = mode;

    /// <summary>Plays clips one after the other; a looping clip ends the queue.</summary>
    public void PlayAnimationsQueue(string[] states)
    {
        m_AnimationQueue = [.. states];
        if (states.Length > 0 && Controller is not null)
            (_nextInQueue, _isQueueDue) = (0, true);
    }

    public void PlayAnimation(string state)
    {
        _animation = state;
        if (Controller is not { } controller || string.IsNullOrEmpty(state))
            return;
        if (!controller.HasAnimation(state))
        {
            RevealAtFirstClip();
            _isQueueDue = true;
            return;
        }

        controller.mPlayBeginAction = RevealAtFirstClip;
        if (controller.IsPlaying(state))
        {
            controller.RefreshDesignationDeltaTime(state, 0, 0, 0);
            if (OnlyRewinds)
                return;
        }
        UpdateActionEffectOrder();
        controller.CrossfadeAnimation(state, _nextInQueue < 2 ? 0 : QueueFade, PlaysActionEffects);
    }

    /// <summary>Makes the effects of clips draw together with the model.</summary>
    public virtual void UpdateActionEffectOrder()
    {
        if (PlaysActionEffects)
            EffectPlayer?.mLayer = "UI";
    }

    protected override void OnUpdate()
    {
        if (_isQueueDue && m_ModelTransChangeFinish && Controller.IsAlive())
            PlayNextInQueue(Controller);
    }

    private void RevealAtFirstClip()
    {
        if (_nextInQueue == 1)
            Reveal();
    }

    private void BeginAnimation()
    {
        Controller?.Reset();
        var queue = m_AnimationQueueBind is { Count: > 0 } ? m_AnimationQueueBind : m_AnimationQueue;
        if (Controller is null || (queue.Count == 0 && _animation == NoAnimation))
        {
            Reveal();
        }
        else if (queue.Count > 0)
        {
            _isOpeningOver = false;
            PlayAnimationsQueue([.. queue]);
        }
        else
        {
            (_nextInQueue, _isOpeningOver) = (1, Controller.IsLoop(_animation));
            Controller.mPlayEndAction = _isOpeningOver ? null : () => _isOpeningOver = true;
            PlayAnimation(_animation);
        }
    }

    private void PlayNextInQueue(AnimationController controller)
    {
        _isQueueDue = false;
        if (_nextInQueue >= m_AnimationQueue.Count)
            return;
        var state = m_AnimationQueue[_nextInQueue++];
        var loops = controller.IsLoop(state);
        controller.mPlayEndAction = loops ? null : OnQueuedClipEnded;
        PlayAnimation(state);
        _isOpeningOver |= loops;
    }

    /// <summary>The last clip of a queue is the resting pose, so the model can be turned during it.</summary>
    private void OnQueuedClipEnded()
    {
        _isOpeningOver |= _nextInQueue >= m_AnimationQueue.Count - 1;
        _isQueueDue = true;
    }

    private void EndAnimation()
    {
        if (!Controller.IsAlive())
            return;
        Controller.DropActions();
        foreach (var state in m_AnimationQueue.Append(_animation))
            Controller.RefreshDesignationDeltaTime(state, 0, 0, 1);
        Controller.Pause(true);
        EffectPlayer?.ClearEffects(false);
    }

    private void ForgetAnimation()
    {
        (Controller, EffectPlayer) = (null, null);
        (_nextInQueue, _isQueueDue, _isOpeningOver) = (0, false, true);
        m_AnimationQueue.Clear();
    }
}
