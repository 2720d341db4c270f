using Hearth;
using zr;

/// <remarks>Controllers, behaviours and the AI. Controllers exist from <see cref="InitCtrl"/> until the actor is destroyed.</remarks>
public partial class Actor
{
    public MoveCtrl? MoveCtrl;
    public AttackCtrl? AttackCtrl;
    public BeattackedCtrl? BeattackedCtrl;
    public BuffCtrl? m_BuffCtrl;
    public ActorPerformCtrl? mActorPerformCtrl;
    public CooldownCtrl? CDCtrl;
    public MaterialEffectCtrl? m_MatEffectCtrl;
    public FollowUnitCtrl? mFollowUnitCtrl;
    public AvatarCtrl? mAvatarCtrl;
    public VisibleCtrl? mVisibleCtrl;

    /// <summary>Set for players only.</summary>
    public RideCtrl? mRideCtrl;

    /// <summary>Set for the local player only.</summary>
    public ClimbCtrl? mClimbCtrl;

    /// <summary>Whether the AI takes its behaviour tree from a template instead of a JSON file, as in escort instances.</summary>
    public bool IsUseVisualTreeAI;

    /// <summary>At most one of each class.</summary>
    private readonly List<IActorBehavior> _behaviors = [];
    private readonly List<IActorBehavior> _steppedBehaviors = [];

    /// <summary>One of the behaviours, kept separately since every step needs it.</summary>
    private BattleStateBehavior? _battleState;

    private AI? _ai;

    /// <summary><see cref="MoveCtrl"/>, under the name that scripts use.</summary>
    public MoveCtrl? MoveCtrl_ => MoveCtrl;

    public BuffCtrl? BuffCtrl => m_BuffCtrl;

    public ActorMachine? ActorMachine { get; private set; }

    public Machine? FSM => ActorMachine?.FSM;

    /// <summary>Set by <see cref="AfterCreate"/>.</summary>
    public MoveImpl? MoveImplement { get; private set; }

    public virtual void InitCtrl()
    {
        mActorPerformCtrl = new ActorPerformCtrl(this);
        MoveCtrl = new MoveCtrl(this);
        AttackCtrl = new AttackCtrl(this);
        BeattackedCtrl = new BeattackedCtrl(this);
        m_BuffCtrl = new BuffCtrl(this);
        CDCtrl = CooldownCtrlMgr.Instance.GetNewCoolDown(this);
        mAvatarCtrl = new AvatarCtrl(this);
        mRideCtrl = IsPlayer() ? new RideCtrl(this) : null;
        mVisibleCtrl = new VisibleCtrl(this);
        m_MatEffectCtrl = new MaterialEffectCtrl(this);
        mFollowUnitCtrl = new FollowUnitCtrl(this);
        mClimbCtrl = IsLocalPlayer ? new ClimbCtrl(this) : null;
    }

    /// <summary>Passes the unit's record to the controllers that need it.</summary>
    public virtual void SyncCtrlInfo(UnitCacheInfo info, Monster.CreateParam? param) => mRideCtrl?.Init(info);

    public void DestoryCtrls()
    {
        Drop(ref MoveCtrl);
        Drop(ref AttackCtrl);
        Drop(ref BeattackedCtrl);
        Drop(ref m_BuffCtrl);
        if (CDCtrl != null)
            CooldownCtrlMgr.Instance.RecyleCooldown(CDCtrl);
        CDCtrl = null;
        Drop(ref m_MatEffectCtrl);
        Drop(ref mActorPerformCtrl);
        Drop(ref mRideCtrl);
        Drop(ref mFollowUnitCtrl);
        Drop(ref mClimbCtrl);

        ReleaseAnimation();
        Drop(ref mAvatarCtrl);
        Drop(ref mVisibleCtrl);
        _events.Destory();
        SetAI(null);
        ReleaseEffectPlayers();
    }

    /// <summary>Adds the usual behaviours, and sets them up together with any that a subclass has added before.</summary>
    public virtual void InitBehaviors()
    {
        AddBehavior(new TextNameBehavior(this));
        AddBehavior(new HeadIconsBehavior(this));
        AddBehavior(new SkillInfoBehavior(this));
        AddBehavior(new BattleStateBehavior(this));
        AddBehavior(new ShadowBehavior(this));
        AddBehavior(new BindEffectBehavior(this));
        AddBehavior(new HPProgressBarBehavior(this));
        AddBehavior(new FootprintBehavior(this));
        AddBehavior(new FootprintCopyBehavior(this));
        for (var i = 0; i < _behaviors.Count; i++)
            _behaviors[i].InitBehaviors();
    }

    public virtual void UnInitBehaviors()
    {
        for (var i = 0; i < _behaviors.Count; i++)
            _behaviors[i].UnInitBehaviors();
        _behaviors.Clear();
        _steppedBehaviors.Clear();
        _battleState = null;
    }

    public virtual void EnableBehaviors(bool enable)
    {
        for (var i = 0; i < _behaviors.Count; i++)
            _behaviors[i].EnableBehaviors(enable);
    }

    /// <summary>Adds a behaviour, replacing any of the same class.</summary>
    public void AddBehavior(IActorBehavior behavior)
    {
        var index = IndexOfBehavior(behavior.GetType());
        if (index < 0)
        {
            _behaviors.Add(behavior);
        }
        else
        {
            _steppedBehaviors.Remove(_behaviors[index]);
            _behaviors[index] = behavior;
        }
        if (behavior.NeedsSteps)
            _steppedBehaviors.Add(behavior);
        _battleState = behavior as BattleStateBehavior ?? _battleState;
    }

    /// <param name="name">Name of the class, without its namespace.</param>
    public IActorBehavior? GetBehavior(string name) => _behaviors.Find(behavior => behavior.GetType().Name == name);

    [ScriptHidden]
    public T? GetBehavior<T>() where T : IActorBehavior => IndexOfBehavior(typeof(T)) is >= 0 and var index ? (T)_behaviors[index] : null;

    public AI? GetAI() => _ai;

    public void SetAI(AI? ai)
    {
        _ai?.OnDestroy();
        _ai = ai;
    }

    public bool GetAIEnable() => _ai is { Enabled: true };

    public void SetAIEnable(bool enable) => _ai?.Enabled = enable;

    public virtual void ActiveAI(bool active)
    {
    }

    /// <summary>Sets up an AI and lets it take over.</summary>
    protected void StartAI(AI ai)
    {
        ai.Init();
        SetAI(ai);
    }

    /// <summary>Loads the parts that an update visits into the processor's cache, since the update would otherwise wait for each of them.</summary>
    internal void PrefetchParts()
    {
        Prefetch.Of(mAvatarCtrl);
        Prefetch.Of(mRideCtrl);
        Prefetch.Of(AttackCtrl);
        Prefetch.Of(BeattackedCtrl);
        Prefetch.Of(MoveCtrl);
        Prefetch.Of(m_BuffCtrl);
        Prefetch.Of(ActorMachine);
        Prefetch.Of(MoveImplement);
        Prefetch.Of(_place);
        Prefetch.Of(_battleState);
        Prefetch.Of(CDCtrl);
        Prefetch.Of(m_MatEffectCtrl);
        Prefetch.Of(mActorPerformCtrl);
        Prefetch.Of(_animation);
    }

    private int IndexOfBehavior(Type type)
    {
        for (var i = 0; i < _behaviors.Count; i++)
        {
            if (_behaviors[i].GetType() == type)
                return i;
        }
        return -1;
    }

    private static void Drop<T>(ref T? controller) where T : BaseCtrl
    {
        controller?.Destroy();
        controller = null;
    }
}
