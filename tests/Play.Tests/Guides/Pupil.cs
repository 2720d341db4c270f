using System.Numerics;
using Hearth;
using Kiln.Harness;
using Net;
using zr;
using zr.ui.wui;

namespace Kiln.Play.Tests.Guides;

/// <summary>A role at the moment of one of the sample's guides, who knows only what the guide window shows.</summary>
internal sealed class Pupil : IDisposable
{
    public const uint Walking = 1, FirstBlow = 2, NewSkill = 3, Equipment = 4, FightingAlone = 5;

    private const uint Village = 1001, PracticePots = 102;

    /// <param name="guide">The guide to follow; all others count as finished.</param>
    /// <param name="options">Other options of the role and its screen.</param>
    public Pupil(uint guide, WorldOptions? options = null)
    {
        Game = WorldGame.Enter((options ?? new()) with
        {
            Guides = [guide],
            Prepare = (master, role) => master.SkipToTask(role, TaskBefore(guide), accept: true),
        });
        if (guide == FirstBlow)
            Game.GoTo(Village, PracticePots);
        else if (guide != Walking)
            Game.OnServer((master, role) => master.SkipToTask(role, TaskBefore(guide) + 1));
    }

    public static GuideManager Manager => GuideManager.Instance;

    public static UIGuideWindow GuideWindow => (UIGuideWindow)UIManager.Instance.GetWindow(nameof(UIGuideWindow))!;

    public WorldGame Game { get; }

    /// <summary>True if no part of the guide window is visible, so that none can block a click.</summary>
    public bool IsLeftAlone => GuideWindow.mUIObject!.GetComponentsInChildren<Graphic>().Length == 0;

    public List<uint> FinishedOnServer => Game.Lockstep.Ask(() => Game.ServerPlayer.State<S2CPlayerGuideInfo>().guide_ids.ToList());

    public static Rect OnScreen(SceneObject widget)
    {
        var bounds = WUIMath.CalculateAbsoluteBounds(widget.Transform.Rect);
        return Rect.FromMinMax(UIMainCtrl.MainCam!.WorldToScreen(bounds.Min).AsVector2(), UIMainCtrl.MainCam.WorldToScreen(bounds.Max).AsVector2());
    }

    public void Dispose() => Game.Dispose();

    /// <summary>Waits until the step is shown and its hole has closed in.</summary>
    public void WaitFor(uint guide, uint step)
    {
        Game.StepUntil(() => Manager.PlayingGuideStep is { } playing
            && (playing.GuideId, playing.StepId) == (guide, step), $"sees step {guide}-{step}");
        Game.Step(1);
        Game.Shot($"guide-{guide}-{step}-{Application.Screen.Width}");
    }

    /// <summary>Does what the guide shows: drags in the ring, or taps where the finger or the arrow points. Otherwise it taps anywhere.</summary>
    public void DoAsShown()
    {
        if (Part("EffectRoot") is { } ring)
            Game.Drag(Game.ScreenPointOf(ring), Game.ScreenPointOf(ring) + new Vector2(40, 40));
        else if (Part("Finger") is { } finger)
            Game.Click(Game.ScreenPointOf(finger));
        else if (Part("GuideArrow")?.Transform is { } arrow)
            Game.Click(UIMainCtrl.MainCam!.WorldToScreen(arrow.PointToWorld(new Vector3(arrow.Rect!.Rect.X - 16, 0, 0))).AsVector2());
        else
            ClickBeside();
    }

    /// <summary>Clicks on open ground, far from every target.</summary>
    public void ClickBeside() => Game.Click(new Vector2(Application.Screen.Width * 0.55f, Application.Screen.Height * 0.6f));

    /// <summary>A part of the guide window, or null while it is hidden.</summary>
    public SceneObject? Part(string name) => Game.Find($"{nameof(UIGuideWindow)}/{name}");

    private static uint TaskBefore(uint guide) => guide switch
    {
        Walking => 101,
        FirstBlow or NewSkill => 104,
        FightingAlone => 105,
        _ => 109,
    };
}
