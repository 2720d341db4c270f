using System.Numerics;
using Hearth;
using Net;
using zr.Dungeon;

namespace zr;

/// <summary>Carries out an actor's steps, which end at the edge of the navigation mesh or slide along it, and never lead below the ground.</summary>
/// <remarks>The capsule only tells triggers and rays where the actor is; it bumps into nothing.</remarks>
[ScriptVisible]
public class MoveImpl(Actor owner)
{
    /// <summary>A reported slide along an edge: velocity and speed in hundredths of a unit per second.</summary>
    public readonly record struct SliderData(float dir_x, float dir_y, int speed)
    {
        public bool IsLike(SliderData other) =>
            speed == other.speed && Numbers.Near(dir_x, other.dir_x) && Numbers.Near(dir_y, other.dir_y);
    }

    private const float UsualHeight = 2;
    private const float UsualRadius = 0.5f;
    private const float LowestRider = 0.1f;
    private const float SmallestRidingHeight = 0.01f;

    /// <summary>How far beyond a step the mesh must be free.</summary>
    internal const float LookAhead = 0.1f;

    private Transform? _place = owner.transform;
    private bool _touchesEdge;
    private SliderData? _lastSlide;

    public float CharacterHeight { get; private set; } = UsualHeight;

    public float CharacterRadius { get; private set; } = UsualRadius;

    public Vector3 CharacterCenter { get; private set; }

    public Vector3 BoundCenter => (_place?.Position ?? Vector3.Zero) + CharacterCenter;

    public bool IsGrounded { get; private set; } = true;

    public void OnModelChanged() => _place = owner.transform;

    /// <summary>Fits the capsule to the model.</summary>
    public void OnResLoaded()
    {
        if (owner.sceneObject is not { } parent)
            return;

        var info = owner.GetModelComponent<CapsuleInfo>();
        CharacterRadius = info?.Radius ?? UsualRadius;
        CharacterHeight = info == null ? UsualHeight : Math.Max(info.Height + info.HeightShifting, 2 * info.Radius);
        CharacterCenter = info?.Center ?? new Vector3(0, UsualHeight / 2, 0);
        if (owner.mRideCtrl?.Rider is { } rider)
            FitToRider(rider, parent.Transform, info?.HeightShifting ?? 0);

        var capsule = parent.GetOrAddComponent<CapsuleCollider>();
        capsule.Height = CharacterHeight;
        capsule.Radius = CharacterRadius;
        capsule.Center = CharacterCenter;
        capsule.IsTrigger = true;

        // Contacts are detected only for objects with a body, and each costs time.
        if (owner.IsLocalPlayer || owner is NpcPlayer { Define.CollisionCheck: true })
            parent.GetOrAddComponent<Body>();
        else if (owner is not NpcPlayer)
            EngineObject.DestroyNow(parent.GetComponent<Body>());
    }

    /// <summary>Puts the actor on the ground below or above the point.</summary>
    public void SetPosition(Vector3 pos)
    {
        _place?.Position = PhysicsHelp.GetPosition(pos.X, pos.Z);
        IsGrounded = true;
    }

    /// <param name="on_ground">Keeps the actor on the ground even where the ground drops.</param>
    /// <param name="slider">Slides along an edge instead of stopping there.</param>
    /// <returns>Whether an edge was in the way.</returns>
    public bool Move(Vector3 offset, bool on_ground, bool slider)
    {
        if (_place == null || Vectors.Near(offset, Vector3.Zero) || owner.DisableMoveState)
            return false;

        var source = _place.Position;
        var target = source + offset;

        // The server keeps monsters on the mesh.
        var blocked = !owner.IsMonster()
            && Deflect(on_ground ? source : PhysicsHelp.GetPosition(source.X, source.Z), offset with { Y = 0 }, slider, ref target);

        var ground = PhysicsHelp.GetHeight(target.X, target.Z);
        IsGrounded = on_ground || blocked || target.Y < ground + DBActor.MinDisToGround;
        if (slider && owner.IsLocalPlayer)
            ReportSlide(source, target - source, offset, blocked);
        _place.Position = IsGrounded ? target with { Y = ground } : target;
        return blocked;
    }

    /// <summary>Does nothing; kept for scripts.</summary>
    public void OnMove()
    {
    }

    /// <summary>Called when a walk is reported: the server then no longer knows about a slide in progress.</summary>
    internal void ForgetSlide() => _lastSlide = null;

    /// <summary>Fits the capsule to mount and rider. While riding, the actor's own model is the mount.</summary>
    private void FitToRider(Actor rider, Transform parent, float shifting)
    {
        var root = rider.transform;
        var seat = root == null ? 0 : parent.PointToLocal(root.Position).Y;
        var height = seat + rider.CharacterHeight + shifting;

        var skin = DBManager.Instance.GetDB<DBNewMountSkin>()?.GetSkinItem(owner.MountSkinId);
        var sitting = skin == null ? 0 : DBVocationMountInfo.Instance?.GetSelfHeightOnRiding((uint)owner.VocationID, skin.IdleAnim) ?? 0;
        if (Math.Abs(sitting) >= SmallestRidingHeight && root?.Parent is { } saddle)
            height = seat + sitting - saddle.LocalPosition.Y;

        CharacterHeight = height > 0 ? height : LowestRider;
        CharacterCenter = CharacterCenter with { Y = CharacterHeight / 2 };
    }

    /// <summary>Changes where a step ends if it meets an edge, and returns whether it has met one.</summary>
    private static bool Deflect(Vector3 source, Vector3 step, bool slides, ref Vector3 target)
    {
        if (!IsBlocked(source, step, out var hit))
            return false;

        var end = slides ? source + Slide(source, step, hit.normal) : PhysicsHelp.BoundaryHitPos(source, hit.position);
        target = end with { Y = target.Y };
        return true;
    }

    /// <summary>The part of a step that runs along an edge; a step away from the edge is kept whole.</summary>
    private static Vector3 Slide(Vector3 source, Vector3 step, Vector3 normal)
    {
        if (Vector3.Dot(normal, step) > 0 || normal == Vector3.Zero)
            return step;

        var edge = Vector3.Cross(Vector3.UnitY, normal);
        var slide = edge * Vector3.Dot(edge, step);
        return slide.Length() < DBActor.MinDisToGround || IsBlocked(source, slide, out _) ? Vector3.Zero : slide;
    }

    private static bool IsBlocked(Vector3 source, Vector3 step, out ZNavMeshHit hit)
    {
        hit = default;
        var length = step.Length();
        return length > 0 && ZNavMesh.Raycast(source, source + step * (LookAhead / length + 1), out hit, LevelManager.Instance.AreaExclude);
    }

    /// <summary>Sliding along an edge differs from the reported walk; reports each change and the first free step.</summary>
    private void ReportSlide(Vector3 source, Vector3 moved, Vector3 wanted, bool blocked)
    {
        if (!blocked && !_touchesEdge)
            return;

        _touchesEdge = blocked;
        moved.Y = wanted.Y = 0;
        var share = wanted == Vector3.Zero ? 0 : moved.Length() / wanted.Length();
        var move = WirePlaces.MoveOf(owner, source, Vectors.Normalize(moved), share * owner.MoveSpeed);
        var slide = new SliderData(MathF.Cos(move.dir) * move.speed, MathF.Sin(move.dir) * move.speed, (int)move.speed);
        if (blocked && _lastSlide?.IsLike(slide) == true)
            return;

        _lastSlide = slide;
        NetClient.CrossClient.Send(new C2SNwarSlide { slide = move });
    }
}
