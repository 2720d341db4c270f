using System.Numerics;
using zr.Dungeon;

namespace zr;

public partial class AttackCtrl
{
    private const float UsualRange = 11;
    private const uint UsualSelectCount = 5;

    /// <summary>The square of 100 units, the limit of the search for the nearest actor.</summary>
    private const float FarthestSquared = 10_000;

    /// <summary>A target this far beyond a skill's range still counts as within it.</summary>
    private const float RangeTolerance = 0.5f;

    /// <summary>How far a place may be moved to reach walkable ground.</summary>
    private const float GroundSearch = 5;

    /// <summary>A walk into range counts as blocked if it ends within this distance of its start.</summary>
    private const float ShortestWalk = 0.05f;

    private static float _maxTargetRange;

    private float _leaveRange;
    private uint _maxSelectCount;
    private int _walkId;
    private Vector3 _walkStart;
    private readonly ZNavMeshPath _way = new();

    /// <summary>Set while a cast is tried again after a walk into range that has led nowhere.</summary>
    private bool _isOutOfReach;

    static AttackCtrl() => Kiln.Singletons.Register(() => _maxTargetRange = 0);

    /// <summary>Radius of the search for targets.</summary>
    public static float MaxTargetRange => Range(ref _maxTargetRange, "GAME_MAX_TARGET_RANGE");

    /// <summary>Distance beyond which a selection is dropped.</summary>
    public float LeaveRange => Range(ref _leaveRange, "GAME_LEAVE_FIGHT_RANGE");

    /// <summary>Number of nearest units that switching targets cycles through.</summary>
    public uint MaxSelectCout =>
        _maxSelectCount != 0 ? _maxSelectCount : _maxSelectCount = GameConstHelper.GetUint("GAME_MAX_SELECT_COUNT", UsualSelectCount);

    /// <summary>Finds the target of a cast, which becomes the selection.</summary>
    /// <param name="skill">Its first step may limit the kinds of targets.</param>
    /// <param name="show_tips">False if the search has already shown the player a tip.</param>
    public Actor? FindTarget(Skill? skill, out bool show_tips)
    {
        show_tips = true;
        if (mOwner?.Trans is not { } trans)
            return null;

        Actor? target;
        if (!mOwner.IsPlayer())
            target = BorrowedTarget(mOwner);
        else if (UsableSelection(skill, trans.Position, ref show_tips) is { } selected)
            return selected;
        else
            target = FindNearest(skill, MaxTargetRange, trans.Position);

        if (target?.GetActorComp() is { } comp)
            CurSelectActor = comp;
        return target;
    }

    /// <summary>The actors from which the local player may choose; null for any other owner.</summary>
    public Dictionary<UnitID, Actor>? GetTargetList(bool choose_player_first)
    {
        if (mOwner is not LocalPlayer || ActorManager.Instance is not { } actors)
            return null;
        if (mOwner.IsShapeShift && DBShiftStateControl.Instance.GetInfo(mOwner.ShiftState) is { } shape)
            return WithWarTag(actors.ActorSet, shape.target_type);
        return choose_player_first && SceneHelp.Instance.PrecedentPlayer && actors.PlayerSet.Count > 0 ? actors.PlayerSet : actors.ActorSet;
    }

    public Actor? FindNearesetActor(Dictionary<UnitID, Actor>? actors, Skill? skill, float max_sqr_dis, Vector3 cur_pos)
    {
        if (actors == null)
            return null;

        var row = skill?.GetAction(0)?.Row;
        var best = Math.Min(max_sqr_dis, FarthestSquared);
        Actor? nearest = null;
        foreach (var actor in actors.Values)
        {
            if (actor?.Trans == null || actor.IsUIModel())
                continue;

            var distance = Vector3.DistanceSquared(actor.Trans.Position, cur_pos);
            var showTips = false;
            if (distance < best && IsChoosable(actor) && !InSameCamp(actor, row, ref showTips))
                (nearest, best) = (actor, distance);
        }
        return nearest;
    }

    /// <summary>Lists every selectable actor within the distance, friend or foe.</summary>
    public void FillNearestActorList(Dictionary<UnitID, Actor> actors, out List<Actor> list, float sqr_attack_dis, Vector3 cur_pos)
    {
        list = [];
        foreach (var actor in actors.Values)
        {
            if (actor?.Trans == null)
                GameDebug.LogError("Actor in set is null");
            else if (IsChoosable(actor) && Vector3.DistanceSquared(actor.Trans.Position, cur_pos) < sqr_attack_dis)
                list.Add(actor);
        }
    }

    /// <summary>True if the actor may not be attacked with the skill; the reason is shown at most once.</summary>
    public bool InSameCamp(Actor? actor, DBSkillSev.SkillInfoSev? skill_info_sev, ref bool show_tips)
    {
        if (actor == null)
            return false;
        if (actor == mOwner)
            return true;

        var limit = skill_info_sev?.TargetLimit;
        if (limit == DBSkillSev.TARGETLIMIT_PVE_STR && !actor.IsMonster())
            return Spare("SKILL_TARGET_LIMIT_PVE_TIPS", ref show_tips);
        if (limit == DBSkillSev.TARGETLIMIT_PVP_STR && !actor.IsPlayer())
            return Spare("SKILL_TARGET_LIMIT_PVP_TIPS", ref show_tips);
        if (actor.Camp == mOwner?.Camp)
            return SceneHelp.Instance.NoShowAtkCampTips || Spare("SKILL_CANNT_ATTACK_FRIEND", ref show_tips);

        var rules = PKModeManagerEx.Instance;
        if (SceneHelp.Instance.UsePKMode)
            return !rules.IsLocalPlayerCanAttackActor(actor, ref show_tips);
        return rules.IsInSafeArea && !actor.IsMonster() && Spare("SKILL_CANNT_ATTACK_IN_SAFE_AREA", ref show_tips);
    }

    /// <summary>True if within range; otherwise a walk into range may start, which casts the skill on arrival.</summary>
    public bool CheckAttackRange(uint skill_id, float skill_range, Vector3 target_pos, bool force_stop, bool force_move)
    {
        if (mOwner?.Trans is not { } trans)
            return false;

        if (Vector3.Distance(trans.Position, target_pos) <= skill_range + RangeTolerance)
        {
            IsOutsideAttackWalk = false;
            return true;
        }

        if (force_move && !_isOutOfReach)
        {
            LastSkillID = skill_id;
            if (force_stop)
                mOwner.Stop();
            _walkStart = trans.Position;
            _walkId = mOwner.MoveCtrl?.TryWalkToAlong(PlaceInRange(trans.Position, target_pos, skill_range)) ?? 0;
        }
        IsOutsideAttackWalk |= Fight.SkillRow(skill_id) is { IsTriggerQuickClose: true };
        return false;
    }

    /// <summary>Filters nothing; relations are checked when a target is used.</summary>
    public List<Actor> FilterPKAttack(List<Actor> actors) => actors;

    /// <inheritdoc cref="FilterPKAttack"/>
    public List<Actor> FilterPKServer(List<Actor> actors) => actors;

    /// <summary>Where the way to the target, which may lead round obstacles, first comes within range; without one, how far the straight line leads.</summary>
    private Vector3 PlaceInRange(Vector3 from, Vector3 target, float range)
    {
        var exclude = LevelManager.Instance.AreaExclude;
        _way.ClearCorners();
        if (ZNavMesh.CalculatePath(from, OnGround(target), exclude, _way) && _way.mCorners is [.., var end] corners)
        {
            var last = corners.FindIndex(corner => Vector3.Distance(corner, target) <= range);
            return last > 0 ? EnterSphere(corners[last - 1], corners[last], target, range) : end;
        }
        return OnGround(target + Vector3.Normalize(from - target) * range);

        Vector3 OnGround(Vector3 place) => ZNavMesh.SamplePosition(place, out var ground, GroundSearch, exclude) ? ground.position : place;
    }

    /// <summary>Where a line that begins outside a sphere and ends inside enters it.</summary>
    private static Vector3 EnterSphere(Vector3 outside, Vector3 inside, Vector3 centre, float radius)
    {
        var (way, offset) = (inside - outside, outside - centre);
        var (square, along) = (way.LengthSquared(), Vector3.Dot(way, offset));
        var root = along * along - square * (offset.LengthSquared() - radius * radius);
        return outside + way * ((-along - MathF.Sqrt(MathF.Max(root, 0))) / square);
    }

    private static float Range(ref float known, string constant) =>
        known != 0 ? known : known = GameConstHelper.GetFloat(constant, UsualRange);

    private static Dictionary<UnitID, Actor> WithWarTag(Dictionary<UnitID, Actor> actors, uint tag) =>
        actors.Where(entry => entry.Value.WarTag == tag).ToDictionary();

    private static bool IsChoosable(Actor actor) => !actor.IsDead() && actor.CanBeChoosed() && actor.CanBeHited();

    private static bool Spare(string tip, ref bool showTips)
    {
        if (showTips)
            UINotice.Tip(tip);
        showTips = false;
        return true;
    }

    /// <summary>The target that followers and summons take over from their master's selection.</summary>
    private Actor? BorrowedTarget(Actor owner)
    {
        var selection = owner switch
        {
            Monster { BeSummonedType: Monster.BeSummonType.BE_SUMMON_BY_PLAYER or Monster.BeSummonType.BE_SUMMON_BY_ROBOT } =>
                owner.ParentActor?.AttackCtrl?.CurSelectActor,
            Pet or Mercenary => CurSelectActor,
            _ => null,
        };
        return selection?.BindActor is { } actor && actor.CanBeHited() ? actor : null;
    }

    /// <summary>The selected actor, if the skill can be cast at it; otherwise the selection is dropped.</summary>
    private Actor? UsableSelection(Skill? skill, Vector3 from, ref bool showTips)
    {
        if (_selection == null)
            return null;

        if (_selection.BindActor is { } actor && IsCandidate(actor) && IsWithin(actor, from, LeaveRange)
            && (actor.CanBeForceAttack || !InSameCamp(actor, skill?.GetAction(0)?.Row, ref showTips)))
        {
            // From now on, the foe stays selected up to the same distance as one chosen by hand.
            _isPreselected = false;
            ClientEventMgr.FireWith(ClientEvent.CE_SELECTACTOR_WHEN_CAST_SKILL, _selection);
            return actor;
        }

        _visited.Remove(_selection);
        DropSelection();
        return null;
    }

    private bool IsCandidate(Actor actor) =>
        GetTargetList(true)?.ContainsKey(actor.UID) == true
        || (SceneHelp.Instance.PrecedentPlayer && GetTargetList(false)?.ContainsKey(actor.UID) == true);

    private static bool IsWithin(Actor actor, Vector3 from, float range) =>
        !actor.IsDead() && actor.Trans != null && Vector3.DistanceSquared(actor.Trans.Position, from) <= range * range;

    /// <summary>Finds the nearest target. Where players are preferred, others are considered only if no player qualifies.</summary>
    private Actor? FindNearest(Skill? skill, float radius, Vector3 from) =>
        FindNearesetActor(GetTargetList(true), skill, radius * radius, from)
        ?? (SceneHelp.Instance.PrecedentPlayer ? FindNearesetActor(GetTargetList(false), skill, radius * radius, from) : null);
}
