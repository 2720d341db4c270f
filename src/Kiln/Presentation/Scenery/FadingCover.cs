using System.Numerics;
using Hearth;
using Kiln;

/// <summary>Fades its object, with everything below it, while the object hides the player or the person who talks to him.</summary>
/// <remarks>The object counts as one or more upright cylinders. Only materials whose shader has "_Faded" can fade.</remarks>
[ScriptVisible]
public class FadingCover : Behaviour
{
    private const float Seconds = 0.25f;

    /// <summary>Seconds for which the object stays faded after it has hidden somebody. It would flicker if he only passes its edge.</summary>
    private const float Linger = 0.4f;

    /// <summary>Space kept free around the line of sight: more near the lens, where objects fill more of the picture.</summary>
    private const float RoomAtLens = 1.2f, RoomAtPlayer = 0.3f;

    /// <summary>Room at the lens during a talk, for what has faded already. It would come back large beside the two when the camera turns.</summary>
    private const float RoomInTalk = 5;

    private static readonly int _fadedId = ShaderProperty.Id("_Faded");

    /// <summary>The shown objects that are walls. Every name looks for a wall, and most objects are trees.</summary>
    private static readonly List<FadingCover> _walls = [];

    [Stored] public float Radius;
    [Stored] public float Height;

    /// <summary>Where the cylinders stand, seen from the object. What hangs between two posts can thus fade with each of them.</summary>
    [Stored] public Vector3[] Feet = [Vector3.Zero];

    /// <summary>Whether the object hides names and stops taps until it fades. Read when the object is shown.</summary>
    [Stored] public bool IsWall;

    /// <summary>Share of the object's pixels that vanish.</summary>
    [Stored] public float Most = 1;

    private Renderer[]? _renderers;
    private float _faded;

    /// <summary>Game time at which the object may come back.</summary>
    private float _returnTime;

    static FadingCover() => Singletons.Register(() =>
    {
        _walls.Clear();
        Speaker = null;
    });

    /// <summary>Who talks to the player; set by scripts.</summary>
    public static Transform? Speaker { get; set; }

    /// <summary>The nearest wall that hides a point; null if the point can be seen.</summary>
    public static FadingCover? WallBefore(Vector3 eye, Vector3 point)
    {
        FadingCover? nearest = null;
        foreach (var cover in _walls)
        {
            if (cover._faded == 0 && cover.IsBetween(eye, point, 0, 0)
                && (nearest is null || Away(cover) < Away(nearest)))
                nearest = cover;
        }

        return nearest;

        float Away(FadingCover cover) => Vector3.DistanceSquared(eye, cover.Transform.Position);
    }

    /// <summary>A place just outside the object, on the side of the eye.</summary>
    public Vector3 FrontTowards(Vector3 eye)
    {
        var foot = Transform.Position;
        return foot + Vectors.Normalize((eye - foot) with { Y = 0 }) * (Radius * Transform.WorldScale.X + 1);
    }

    protected override void OnEnabled()
    {
        if (IsWall)
            _walls.Add(this);
    }

    protected override void OnDisabled()
    {
        _walls.Remove(this);
        _returnTime = 0;
        Fade(0);
    }

    protected override void OnLateUpdate()
    {
        var clock = Application.Clock;
        if (IsInTheWay())
            _returnTime = clock.Time + Linger;
        Fade(Numbers.MoveTowards(_faded, clock.Time < _returnTime ? Most : 0, Most / Seconds * clock.Delta));
    }

    private bool IsInTheWay()
    {
        if (Camera.Main is not { Subject: { } player } camera)
            return false;
        var eye = camera.Transform.Position;
        return IsBetween(eye, player, RoomAtLens, RoomAtPlayer)
            || (Speaker.IsAlive() && (IsBetween(eye, Speaker.Position + Vector3.UnitY, RoomAtLens, RoomAtPlayer)
                || (_faded > 0 && IsBetween(eye, player, RoomInTalk, RoomAtPlayer))));
    }

    private void Fade(float faded)
    {
        if (_faded == faded)
            return;
        _faded = faded;
        foreach (var renderer in _renderers ??= GetComponentsInChildren<Renderer>(includeInactive: true))
            renderer.Properties.SetFloat(_fadedId, faded);
    }

    private bool IsBetween(Vector3 eye, Vector3 point, float roomAtEye, float roomAtPoint)
    {
        foreach (var foot in Feet)
        {
            if (IsBetween(Transform.PointToWorld(foot), eye, point, roomAtEye, roomAtPoint))
                return true;
        }
        return false;
    }

    private bool IsBetween(Vector3 foot, Vector3 eye, Vector3 point, float roomAtEye, float roomAtPoint)
    {
        var (scale, sight) = (Transform.WorldScale, point - eye);
        var (way, flat) = ((foot - eye) with { Y = 0 }, sight with { Y = 0 });
        var part = Math.Max(Vector3.Dot(way, flat) / Math.Max(flat.LengthSquared(), 0.01f), 0);
        var room = Numbers.Lerp(roomAtEye, roomAtPoint, part);
        return part < 1
            && (way - flat * part).Length() < Radius * scale.X + room
            && eye.Y + sight.Y * part < foot.Y + Height * scale.Y + room;
    }
}
