using Hearth;
using Net;

namespace zr;

/// <summary>Another player in view. His brief is requested when he comes into view, unless a recent one of the same version exists.</summary>
[ScriptVisible]
public class WildPlayerInfo : WildAoiInfo<PkgPlayerBrief>
{
    public const uint PLAYER_RIVIVE_CD = 20;

    private const double BriefSeconds = 300;
    private const uint DeadBit = 1;

    /// <summary>Real time of the player's last death since he came into view; 0 if there was none.</summary>
    public float DeadTime;

    public uint AppearBit;

    /// <summary>The brief that the actor is made from.</summary>
    private PkgPlayerBrief? _orderedBrief;

    public bool IsDead => DeadTime > 0;

    public bool IsDeadForALongTime => IsDead && Application.Clock.RealTime - DeadTime > PLAYER_RIVIVE_CD;

    public override bool IsInfoOutOfDate => (Game.Instance.GetServerDateTime() - LastUpdateTime).TotalSeconds >= BriefSeconds;

    public void HandleAppear(PkgNwarMove move, uint version, List<PkgKv> buffs, uint appearBit)
    {
        var isAwaited = AppearInfo is not null && mActorUID is null;
        (DeadTime, AppearInfo, BuffList, AppearBit) = (0, move, buffs, appearBit);
        if (Actor is { } actor)
        {
            ApplyLife(actor);
            actor.Trans?.Position = AppearPosition;
            ApplyBuffs(actor);
            WalkOn(actor);
            if (Info is not null && Info.version != version)
                SendUpdateInfo();
            return;
        }

        if (isAwaited)
            return;

        // If the player had an actor, its corpse has been removed.
        mActorUID = null;
        if (Info?.version != version || IsInfoOutOfDate)
            SendUpdateInfo();
        else if (!mIsWaittingCreateActor)
            CreateActor();
    }

    /// <summary>Requests the new brief; if none has arrived yet, one is already requested.</summary>
    public void HandleNewVersion()
    {
        if (Info is not null)
            SendUpdateInfo();
    }

    public override void CreateActor()
    {
        base.CreateActor();
        _orderedBrief = Info;
        ActorManager.Instance?.PushUnitCacheData(ActorHelper.CreateUnitCacheInfo(Info!, AppearPosition));
    }

    public override void HandleActorCreate(Actor actor)
    {
        base.HandleActorCreate(actor);
        if (Actor is null)
            return;
        actor.Stop();
        if (AppearInfo is null)
        {
            GameDebug.LogError("HandleActorCreate AppearInfo == null, uuid = " + UUID);
            return;
        }

        Place(actor);
        ApplyBuffs(actor);
        ApplyLife(actor);
        WalkOn(actor);
        if (Info is null)
        {
            GameDebug.LogError("HandleActorCreate Info == null, uuid = " + UUID);
            return;
        }

        actor.SubscribeActorEvent(global::Actor.ActorEvent.DEAD, OnActorDead);
        PlayerBriefs.ApplyAtCreation(actor, Info);
        // He may have mounted or changed his clothes in the meantime.
        if (Info != _orderedBrief)
            PlayerBriefs.ApplyToRemote(actor, Info);
    }

    public override void UpdateAoiInfo(PkgPlayerBrief brief)
    {
        if (Actor is { } actor)
            PlayerBriefs.ApplyToRemote(actor, brief);
    }

    public override bool RemoveUnitCacheData(UnitCacheInfo info) => IsOwnOrder(info, EUnitType.UNITTYPE_PLAYER);

    /// <summary>Keeps the record until the player leaves the view; if he has no actor yet, it will be made dead.</summary>
    public override void HandleDead()
    {
        if (Actor is null)
            AppearBit |= DeadBit;
    }

    public void OnActorDead(CEventBaseArgs? args) => DeadTime = Application.Clock.RealTime;

    protected override void SetHealth(PkgPlayerBrief brief, long health)
    {
        brief.war?.hp = health;
        // It no longer is the brief of that version, for which it would be taken when he comes into view again.
        brief.version = 0;
    }

    private void ApplyLife(Actor actor)
    {
        var isDead = (AppearBit & DeadBit) != 0;
        if (isDead && !actor.IsDead())
            actor.BeattackedCtrl?.KillSelf();
        else if (!isDead && actor.IsDead())
            actor.Relive();
    }
}
