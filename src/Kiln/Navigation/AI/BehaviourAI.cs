using System.Numerics;
using BehaviourTree;
using zr;

/// <summary>An AI steered by a behaviour tree: the tree decides, and the states of its machine walk and cast.</summary>
public abstract partial class BehaviourAI : AI, IBehaviourEmployee
{
    private readonly Dictionary<UnitID, Actor> _noPartners = [];

    protected BehaviourAI(Actor actor)
    {
        mRunningProperty = new AIRunningProperty
        {
            AI = this,
            SelfActor = actor,
            OriginalSelfActorPos = actor.Position,
            ViewRange = GetActorViewRange(),
        };
        PathWalker = new AIActorPathWalker(actor);
        Machine = new BehaviourMachine(this);
    }

    /// <summary>The actor whose health the beacons measure.</summary>
    public enum AILevelSwitchBeaconType { SELF_HP = 0, LOCALPLAYER_HP = 1 }

    public AIRunningProperty RunningProperty => mRunningProperty!;
    public BehaviourMachine Machine { get; }
    public AIActorPathWalker PathWalker { get; }
    public AIAmbientState Ambient { get; } = new();

    /// <summary>Set by <see cref="Init"/>.</summary>
    public AIBaseFunction AIFunction { get; protected set; } = null!;

    /// <summary>Stored, but never used.</summary>
    public (float First, float Second, AILevelSwitchBeaconType Type) AILevelHpBeacons { get; private set; }

    public bool IsHaveTarget => RunningProperty.TargetActor != null;

    public override void Init()
    {
        InitBehaivorTree();
        InitAIFunction();
        Machine.SwitchToState(BehaviourMachine.State.STAND);
    }

    public override void Active()
    {
        RunningProperty.RefreshState();
        _tree?.Run();
        ActiveImplement();
        Ambient.Update();
        Machine.Update();
    }

    public override void Reset()
    {
        PathWalker.Reset();
        RunningProperty.Reset();
    }

    /// <summary>Makes the AI hate the attacker. A disabled AI hates nobody: hatred would never fade, and would keep the actor in memory.</summary>
    public override void BeAttack(Damage damage)
    {
        if (Enabled)
            Ambient.BeAttacked(damage);
    }

    public abstract string GetBehaivorTreeFile();

    public abstract float GetActorViewRange();

    public virtual void InitAIFunction() => AIFunction = new AIBaseFunction(RunningProperty);

    /// <summary>Lets a subclass do its own work in each tick, between the tree and the state.</summary>
    public virtual void ActiveImplement()
    {
    }

    public virtual Actor? GetDefaultTargetActor() =>
        Game.Instance.GetLocalPlayer() is { IsActorInvisiable: false } player && RunningProperty.SelfActor is { } self
        && Vector3.Distance(player.Position, self.Position) <= RunningProperty.ViewRange ? player : null;

    public virtual int GetAILevel() => 0;

    /// <summary>Does nothing, and is never called.</summary>
    public virtual void InitModulatorActionImplement()
    {
    }

    /// <summary>The actors with which this one spreads out around a shared target.</summary>
    public virtual Dictionary<UnitID, Actor> GetPartners() => _noPartners;

    public void SetAILevelHpBeacons(float beacon1, float beacon2, int beaconType) =>
        AILevelHpBeacons = (beacon1, beacon2, (AILevelSwitchBeaconType)beaconType);

    /// <summary>Casts the chosen skill. Forgets a dead target, and a skill that can't be cast now.</summary>
    public bool DoAttack()
    {
        if (RunningProperty is not { TargetSkill: { } skill, SelfActor: { } self, TargetActor: { } target } blackboard)
            return false;

        if (target.IsDead())
        {
            (blackboard.TargetSkillId, blackboard.TargetActor) = (0, null);
            return false;
        }

        var way = target.Position - self.Position;
        if (way != Vector3.Zero && self.CanMove() && self.ActorAttribute.AttackRotaion != 0)
            self.TurnDir(way);

        // An actor whose casts come from the server, such as another player's pet, never casts on its own.
        if (self.AttackCtrl is { } attacks and not { mIsRecvMsg: true, mIsSendMsg: false }
            && !skill.IsNextActionInCD() && attacks.IsSkillCanCast(skill, 0))
            return attacks.Attack(skill.SkillID, is_ai_trigger: true);

        blackboard.TargetSkillId = 0;
        return false;
    }

    protected static bool IsUsable(Actor actor) => !actor.IsDead() && actor.sceneObject is { ActiveSelf: true } && !actor.IsActorInvisiable;
}
