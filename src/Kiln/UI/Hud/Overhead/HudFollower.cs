using System.Numerics;
using Hearth;
using zr.ui.wui;

/// <summary>Base class for components in the world that have a picture, their visual, in the window over the world.</summary>
/// <remarks>It waits for the window, binds to it once and for good, then places the visual each frame.</remarks>
[ScriptVisible]
[LateOrder(HudPlacement.LateOrder)]
public abstract class HudFollower : Behaviour
{
    /// <summary>Seconds between two checks for a wall, plus a delay that spreads a crowd's checks over several frames.</summary>
    private const float LookGap = 0.2f, LookSpread = 0.01f;

    private const int Spreads = 8;

    /// <summary>Metres before a point where the search for a wall ends, since the ground below a mark must not hide the mark.</summary>
    private const float Slack = 1;

    private float _nextLook;
    private bool _isCovered;

    /// <summary>The visual; null before the window exists.</summary>
    public Transform? Trans { get; protected set; }

    public virtual bool Visible
    {
        get => Trans.IsAlive() && Trans.SceneObject.ActiveSelf;
        set => SceneObjectHelper.SetActive(Trans?.SceneObject, value);
    }

    /// <summary>The visual's position, in the world of the interface's camera.</summary>
    public virtual Vector3 Position
    {
        get => Trans.IsAlive() ? Trans.Position : Vector3.Zero;
        set
        {
            if (Trans.IsAlive())
                Trans.Position = value;
        }
    }

    protected UIHudActorWindow? Window { get; private set; }

    /// <summary>Creates the visual.</summary>
    public abstract void Init();

    public abstract void UpdatePosition();

    /// <summary>Whether a text or picture of the visual covers that pixel of the screen.</summary>
    internal bool IsSeenAt(Vector2 point)
    {
        foreach (var part in Visible ? Trans!.GetComponentsInChildren<Graphic>() : [])
            if (part.Enabled && part.Rect.ContainsScreenPoint(point, part.Rect.Canvas?.EventCamera))
                return true;
        return false;
    }

    /// <summary>A sprite of the window; null before the window exists.</summary>
    public Sprite? LoadSprite(string? name) => name is null ? null : Window?.LoadSprite(name);

    /// <summary>Whether a wall or a hill hides a point from the camera. A point over the camera's subject never counts as hidden.</summary>
    protected bool IsCovered(Vector3 point)
    {
        var now = Application.Clock.Time;
        if (now < _nextLook || HudPlacement.WorldCamera is not { } camera)
            return _isCovered;

        _nextLook = now + LookGap + InstanceId % Spreads * LookSpread;
        var way = point - camera.Transform.Position;
        var isOverSubject = camera.Subject is { } subject && ((subject - point) with { Y = 0 }).LengthSquared() < 1;
        return _isCovered = !isOverSubject && (FadingCover.WallBefore(camera.Transform.Position, point) != null || Application.Physics.Raycast(
            new Ray(camera.Transform.Position, way), way.Length() - Slack, Layers.MaskOf(Layers.Collision), out _));
    }

    protected override void OnCreated() => Bind();

    protected override void OnEnabled() => Visible = true;

    protected override void OnDisabled() => Visible = false;

    protected override void OnDestroyed() => Destroy(Trans?.SceneObject);

    protected override void OnLateUpdate()
    {
        if (Window is null)
            Bind();
        else
            UpdatePosition();
    }

    private void Bind()
    {
        Window = UIHudActorWindow.Ready;
        if (Window is not null)
            Init();
    }
}
