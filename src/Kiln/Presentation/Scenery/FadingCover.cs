using System.Numerics;
using Hearth;
using Kiln;

/// <summary>Fades its object, with everything below it, while the object hides the player or the person who talks to him.</summary>
/// <remarks>The object counts as an upright cylinder. Only materials whose shader has "_Faded" can fade.</remarks>
[ScriptVisible]
public class FadingCover : Behaviour
{
    private const float Seconds = 0.25f;

    /// <summary>Space kept free around the line of sight: more near the lens, where objects fill more of the picture.</summary>
    private const float RoomAtLens = 1.2f, RoomAtPlayer = 0.3f;

    private static readonly int _fadedId = ShaderProperty.Id("_Faded");
    private static readonly List<FadingCover> _shown = [];

    [Stored] public float Radius;
    [Stored] public float Height;

    /// <summary>Whether the object hides names behind it until it fades.</summary>
    [Stored] public bool HidesNames;

    /// <summary>Share of the object's pixels that vanish.</summary>
    [Stored] public float Most = 1;

    private Renderer[]? _renderers;
    private float _faded;

    static FadingCover() => Singletons.Register(() =>
    {
        _shown.Clear();
        Speaker = null;
    });

    /// <summary>Who talks to the player; set by scripts.</summary>
    public static Transform? Speaker { get; set; }

    /// <summary>Whether any cover hides a name at this point.</summary>
    public static bool HidesName(Vector3 eye, Vector3 point)
    {
        foreach (var cover in _shown)
        {
            if (cover is { HidesNames: true, _faded: 0 } && cover.IsBetween(eye, point, 0, 0))
                return true;
        }

        return false;
    }

    protected override void OnEnabled() => _shown.Add(this);

    protected override void OnDisabled()
    {
        _shown.Remove(this);
        Fade(0);
    }

    protected override void OnLateUpdate() =>
        Fade(Numbers.MoveTowards(_faded, IsInTheWay() ? Most : 0, Most / Seconds * Application.Clock.Delta));

    private bool IsInTheWay()
    {
        if (Camera.Main is not { Subject: { } player } camera)
            return false;
        var eye = camera.Transform.Position;
        return IsBetween(eye, player, RoomAtLens, RoomAtPlayer)
            || (Speaker.IsAlive() && IsBetween(eye, Speaker.Position + Vector3.UnitY, RoomAtLens, RoomAtPlayer));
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
        var (foot, scale, sight) = (Transform.Position, Transform.WorldScale, point - eye);
        var (way, flat) = ((foot - eye) with { Y = 0 }, sight with { Y = 0 });
        var part = Math.Max(Vector3.Dot(way, flat) / Math.Max(flat.LengthSquared(), 0.01f), 0);
        var room = Numbers.Lerp(roomAtEye, roomAtPoint, part);
        return part < 1
            && (way - flat * part).Length() < Radius * scale.X + room
            && eye.Y + sight.Y * part < foot.Y + Height * scale.Y + room;
    }
}
