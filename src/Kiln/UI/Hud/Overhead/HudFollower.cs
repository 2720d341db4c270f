using System.Numerics;
using Hearth;
using zr.ui.wui;

/// <summary>Base of the components in the world that have a picture, their visual, in the window over the world.</summary>
/// <remarks>It waits for the window, binds to it once and for good, and from then on places the visual in every frame.</remarks>
[ScriptVisible]
[LateOrder(HudPlacement.LateOrder)]
public abstract class HudFollower : Behaviour
{
    /// <summary>The visual; none before the window is there.</summary>
    public Transform? Trans { get; protected set; }

    public virtual bool Visible
    {
        get => Trans.IsAlive() && Trans.SceneObject.ActiveSelf;
        set => SceneObjectHelper.SetActive(Trans?.SceneObject, value);
    }

    /// <summary>Of the visual, in the world of the interface's camera.</summary>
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

    /// <summary>Makes the visual.</summary>
    public abstract void Init();

    public abstract void UpdatePosition();

    /// <summary>A sprite of the window; none before that is there.</summary>
    public Sprite? LoadSprite(string? name) => name is null ? null : Window?.LoadSprite(name);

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
