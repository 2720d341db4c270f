/*
 * Presents a figure that is handed in through PreviewObject rather than created here. The setter
 * turns it to the front and starts the presenting animation; OnLateUpdate then fades to the facing
 * one and lets the player turn the figure.
 */
using System.Numerics;
using Hearth;

/// <summary>The stage on which the chosen role of an account presents itself and can be turned.</summary>
public class SelectActorScene : Behaviour
{
    private const string Presenting = "load_show";
    private const float FadeSeconds = 0.1f;

    private readonly DragTurner _turner = new();
    private SceneObject? _preview;

    public static SelectActorScene? Instance { get; private set; }

    public Transform ActorPos => Transform;

    public SceneObject? PreviewObject
    {
        set
        {
            _preview = value;
            value?.Transform.LocalRotation = Quaternion.Identity;
            AnimationOf(value)?.PlayAnimation(Presenting, 0);
        }
    }

    public static bool IsPlayingAnimation(string name, SceneObject? figure) => AnimationOf(figure)?.IsPlaying(name) == true;

    protected override void OnCreated() => Instance = this;

    protected override void OnLateUpdate()
    {
        if (!_preview.IsAlive())
            return;
        // Both checks are needed: without the second the fade would cut the presentation short,
        // without the first it would start again while the facing animation plays.
        if (!IsPlayingAnimation(StageFigures.Facing, _preview) && !IsPlayingAnimation(Presenting, _preview))
            AnimationOf(_preview)?.CrossfadeAnimation(StageFigures.Facing, FadeSeconds, true);
        _turner.Update(_preview.Transform);
    }

    protected override void OnDestroyed()
    {
        Instance = null;
        ActorPos.DestroyChildren();
    }

    /// <summary>
    /// Also sets the cull mode on each call, even for a mere query through IsPlayingAnimation. Null
    /// without a figure or controller.
    /// </summary>
    private static AnimationController? AnimationOf(SceneObject? figure)
    {
        var animation = figure?.GetComponentInChildren<AnimationController>(includeInactive: true);
        animation?.CullMode = AnimatorCulling.Always;
        return animation;
    }
}
