using System.Numerics;
using Hearth;

namespace zr;

public partial class AttackCtrl
{
    private const string RingTemplate = "L_Effects/Templates/EF_SelectActor.template";
    private const int MostRings = 5;
    private const float RingLift = 0.1f;

    /// <summary>Scale of the ring until the target's size is known.</summary>
    private const float UsualRingScale = 0.5f;

    /// <summary>Targets already visited in this round of switching.</summary>
    private readonly List<ActorComp?> _visited = [];

    private ActorComp? _selection;
    private bool _isPickedByHand;
    private bool _isPreselected;
    private SceneObject? _ring;
    private bool _isRingLoading;

    /// <summary>The owner's selection, or its master's if it has none.</summary>
    public ActorComp? CurSelectActor
    {
        get => _selection ?? mOwner?.ParentActor?.AttackCtrl?.CurSelectActor;
        set => StartRound(value, byHand: false, preselected: false);
    }

    /// <summary>The owner's own selection only.</summary>
    public ActorComp? mCurSelectActor => _selection;

    /// <summary>Changes the selection without moving the ring.</summary>
    public void SetCurSelectActor(ActorComp? actor, bool isHandleSelect, bool isPrepearAutoSelect) =>
        (_selection, _isPickedByHand, _isPreselected) = (actor, isHandleSelect, isPrepearAutoSelect);

    /// <summary>Selects the nearest foe. A target that the player has chosen himself stays selected.</summary>
    public void AutoFindTarget(float var_PrepearAutoSelectSearchRadius)
    {
        if (!_isLocalPlayer || (_selection != null && (_isPickedByHand || _isPreselected)) || mOwner?.Trans is not { } trans)
            return;
        if (FindNearest(null, var_PrepearAutoSelectSearchRadius, trans.Position)?.GetActorComp() is { } nearest && nearest != _selection)
            StartRound(nearest, byHand: false, preselected: true);
    }

    public void OnClickTarget(CEventBaseArgs? args)
    {
        if (args?.arg is not SceneObject clicked || ActorHelper.GetActorComp(clicked) is not { BindActor: { } actor } comp || !IsChoosable(actor))
            return;

        StartRound(comp, byHand: true, preselected: false);

        // On computers, a click also strikes. A blow at a friend would only undo the choice.
        var showsTips = false;
        if (Const.IsPCRelease && (actor.CanBeForceAttack || !InSameCamp(actor, null, ref showsTips)))
            ClientEventMgr.FireWith(ClientEvent.CE_USE_GENERAL_ATTACK, null);
    }

    /// <summary>Selects the next of the nearest units, in turn.</summary>
    public void OnClickChangeTarget(CEventBaseArgs? args)
    {
        if (mOwner?.Trans is not { } trans)
        {
            GameDebug.LogError("Transform is null");
            return;
        }

        var candidates = RoundOfTargets(trans.Position);
        foreach (var candidate in candidates.Take((int)MaxSelectCout))
        {
            var comp = candidate.GetActorComp();
            if (_visited.Contains(comp))
                continue;

            SetCurSelectActor(comp, true, false);
            _visited.Add(comp);
            SetSelectEffect();
            return;
        }
        if (candidates.Count > 0)
            StartRound(candidates[0].GetActorComp(), byHand: true, preselected: false);
    }

    public void OnLeaveAOI(CEventBaseArgs? args)
    {
        if (args?.arg is uint id && _selection?.BindActor?.UID.obj_idx == id)
            CurSelectActor = null;
    }

    /// <summary>Announces the local player's selection, and puts the ring under it.</summary>
    public void SetSelectEffect()
    {
        if (mOwner is not LocalPlayer)
            return;

        ClientEventMgr.FireWith(ClientEvent.CE_SELECTACTOR_CHANGE, _selection);
        if (_ring.IsAlive())
        {
            PlaceRing(_ring);
        }
        else if (RingWearer != null && !_isRingLoading)
        {
            _isRingLoading = true;
            EffectManager.Instance.GetEffectEmitter(RingTemplate, MostRings).CreateInstance(OnRingLoaded);
        }
    }

    private Actor? RingWearer =>
        _selection?.BindActor is { Trans: not null } actor && !ActorHelper.GetIsHideSelectEffect(actor.ActorId) ? actor : null;

    private void OnRingLoaded(SceneObject? ring)
    {
        _isRingLoading = false;
        if (ring == null || _selection == null || mIsDestroy)
            EngineObject.Destroy(ring);
        else
            PlaceRing(_ring = ring);
    }

    /// <summary>Puts the ring under the selected actor, or detaches it, so that it does not go to the pool with its last wearer.</summary>
    private void PlaceRing(SceneObject ring)
    {
        var wearer = RingWearer;
        ring.SetActive(false);
        ring.Transform.SetParent(wearer?.Trans);
        if (wearer == null)
            return;

        ring.Transform.LocalPosition = new Vector3(0, RingLift, 0);
        ring.Transform.LocalScale = new Vector3(
            wearer is { IsResLoaded: true, MoveImplement: { } mover } ? mover.CharacterRadius * 2 : UsualRingScale);
        ring.SetActive(true);
        ring.SetLayerOfTree(Layers.Monster);
    }

    private void StartRound(ActorComp? first, bool byHand, bool preselected)
    {
        SetCurSelectActor(first, byHand, preselected);
        _visited.Clear();
        _visited.Add(first);
        SetSelectEffect();
    }

    private void DropSelection()
    {
        SetCurSelectActor(null, false, false);
        SetSelectEffect();
    }

    /// <summary>Drops the selection if its actor is dead or too far away.</summary>
    private void KeepSelection()
    {
        if (CurSelectActor?.BindActor?.IsDead() == true)
            CurSelectActor = null;
        if (_selection == null || mOwner?.Trans is not { } trans)
            return;

        var range = _isPreselected && mOwner is LocalPlayer player ? Math.Min(LeaveRange, player.PrepearAutoSelectSearchRadius) : LeaveRange;
        if (_selection.BindActor is not { } actor || !IsWithin(actor, trans.Position, range))
            DropSelection();
    }

    /// <summary>The units that switching cycles through: the preferred kind first, then by distance.</summary>
    private List<Actor> RoundOfTargets(Vector3 from)
    {
        if (GetTargetList(false) is not { } actors)
            return [];

        FillNearestActorList(actors, out var near, MaxTargetRange * MaxTargetRange, from);
        var playersFirst = SceneHelp.Instance.PrecedentPlayer;
        var mode = SceneHelp.Instance.UsePKMode ? PKModeManagerEx.Instance.PKMode : 0;
        var round = near
            .OrderByDescending(actor => playersFirst ? actor.IsPlayer() : mode == GameConst.PK_MODE_PEACE && actor.IsMonster())
            .ThenBy(actor => Vector3.DistanceSquared(actor.Trans!.Position, from))
            .ToList();

        // While there are others, leave out players whom the mode protects.
        if (mode == GameConst.PK_MODE_PEACE && round is [var first, ..] && first.IsMonster())
            round.RemoveAll(actor => actor.IsPlayer());
        else if (mode == GameConst.PK_MODE_FRIENDLY && round.FindAll(IsEnemy) is { Count: > 0 } enemies)
            return enemies;
        return round;
    }

    private bool IsEnemy(Actor actor)
    {
        var showTips = false;
        return PKModeManagerEx.Instance.IsEnemyRelation(mOwner, actor, ref showTips);
    }
}
