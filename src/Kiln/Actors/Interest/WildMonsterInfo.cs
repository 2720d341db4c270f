/*
 * Keeps the record of one monster and orders its actor as soon as both its move and its brief are
 * there, whichever comes last. CreateActor queues the order with ActorManager, and
 * HandleActorCreate later brings the finished actor up to date from the record. A death clears the
 * record and withdraws an order still waiting.
 */
using Hearth;
using Net;

namespace zr;

/// <summary>A beast in view. Its brief comes with its appearance and is never requested.</summary>
[ScriptVisible]
public class WildMonsterInfo : WildAoiInfo<PkgMonBrief>
{
    public void HandleAppear(PkgNwarMove move, List<PkgKv> buffs)
    {
        (AppearInfo, BuffList) = (move, buffs);
        if (Actor is { } actor)
        {
            ApplyBuffs(actor);
            // Unlike WalkOn, this passes on a move with speed 0 too.
            actor.MoveCtrl?.ReceiveWalkBegin(move);
        }
        else if (Info is not null && !mIsWaittingCreateActor)
        {
            CreateActor();
        }
    }

    public override void SendUpdateInfo()
    {
    }

    public override void CreateActor()
    {
        // Sets the waiting flag that prevents a second order. Info must not be null here, which
        // both callers ensure.
        base.CreateActor();
        ActorManager.Instance?.PushUnitCacheData(ActorHelper.CreateUnitCacheInfo(Info!, AppearPosition));
    }

    public override void HandleActorCreate(Actor actor)
    {
        // Has to run first: it stores the id by which Actor finds the new monster, and advances a
        // moving unit's position by the time that has passed.
        base.HandleActorCreate(actor);
        if (Actor is not Monster monster)
            return;
        if (Info is { } brief)
        {
            monster.Color = (Monster.QualityColor)brief.color;
            monster.SetNameText();
            monster.CurLife = brief.hp;
            monster.AlwaysShowHpBar = true;
        }

        monster.Stop();
        if (AppearInfo is null)
            return;
        Place(monster);
        ApplyBuffs(monster);
        WalkOn(monster);
    }

    public override void UpdateAoiInfo(PkgMonBrief brief) => Actor?.UpdateAOIAttrElement(brief.attr_elm);

    public override bool RemoveUnitCacheData(UnitCacheInfo info) => IsOwnOrder(info, EUnitType.UNITTYPE_MONSTER);

    /// <summary>Leaves the actor to its own controller, which plays the death.</summary>
    public override void HandleDead()
    {
        (AppearInfo, Info) = (null, null);
        // Otherwise a monster that died while queued would still get an actor.
        WithdrawOrder();
    }

    protected override void SetHealth(PkgMonBrief brief, long health) => brief.hp = health;
}
