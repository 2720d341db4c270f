/*
 * Checks figures drawn inside windows: the player in the character window, and those on the
 * gallery's page. Each test enters the world, opens a window or page, waits for the model to load,
 * and then drags, closes or reopens. Models return to a pool and are used again, so much of the
 * checking concerns what a closed window leaves behind. The two endurance tests run a short cycle
 * first and take its counts as the limit for the long one.
 */
using System.Numerics;
using Hearth;
using Kiln.Gallery;
using Kiln.Harness;
using Kiln.Play.Tests.Looks;
using Kiln.Sample.Server;
using zr;
using zr.ui.wui;

namespace Kiln.Play.Tests.World;

/// <summary>Figures inside windows.</summary>
public sealed class FigureTests
{
    private const string Window = "UIPlayerPropertyWindow";

    private static float HudAlpha => UIManager.Instance.MainCtrl!.HudRoot!.GetComponent<CanvasGroup>()!.Alpha;

    [Fact]
    public void The_character_window_shows_the_player_before_its_backdrop_and_gives_the_world_back()
    {
        using var game = WorldGame.Enter();
        game.OnServer((_, player) => game.Server.Get<Wardrobe>().Wear(player, [Figures.Moth]));
        game.Step(1);
        var figure = Open(game);
        game.Step(1);
        game.Shot("character");
        // The worn costume must be part of the figure and lie on the preview layer; a figure
        // without it, or one on another layer, fails.
        Assert.Contains(figure.GetHeroRootNode()!.GetComponentsInChildren<Renderer>(),
            part => part.GetComponentInParent<PoolSceneObject>()?.key.EndsWith("LittleMoth") == true && part.SceneObject.Layer == Layers.UIPreview);
        Assert.True(UISceneManager.Instance.IsRendering(Window));
        // While the window is open the world's display is hidden and its fog is off; closing must
        // restore both, as checked at the end.
        Assert.Equal((0, false), (HudAlpha, Application.Scenes.Active.Surroundings.Fog));

        var before = figure.GetHeroRootNode()!.Rotation;
        game.Drag(new Vector2(400, 360), new Vector2(300, 360));
        Assert.NotEqual(before, figure.GetHeroRootNode()!.Rotation);

        game.Click(Window + "/CloseButton");
        game.Step(1);
        Assert.False(UISceneManager.Instance.IsHaveSceneRendering());
        Assert.Equal((1, true), (HudAlpha, Application.Scenes.Active.Surroundings.Fog));
    }

    [Fact]
    public void A_hundred_openings_leave_nothing_behind_however_early_the_window_closes()
    {
        using var game = WorldGame.Enter();
        // Clears the map first, so that other actors do not disturb the counts.
        game.OnServer((_, player) => GameMaster.Empty(player.Map!));
        (int, int) Cycle(int times)
        {
            for (var i = 0; i < times; i++)
            {
                UIManager.Instance.ShowSysWindow(Window);
                // Closes after 0 to 4 frames, so that the window is caught at different stages of
                // loading: for i = 7 it is 7 % 5 = 2 frames.
                game.Step(i % 5 * WorldGame.Frame);
                UIManager.Instance.CloseSysWindow(Window);
                game.Step();
            }
            // One full opening ends each cycle, so both counts are taken after the model has
            // really been loaded.
            Open(game);
            UIManager.Instance.CloseSysWindow(Window);
            game.Step(1);
            return (WorldGame.CountObjects(), ActorManager.Instance!.ActorSet.Count);
        }

        var (objects, actors) = Cycle(10);
        var after = Cycle(100);
        // Fewer objects than after the warm-up are fine, more would mean that openings pile up.
        // The number of actors must match exactly.
        Assert.InRange(after.Item1, 0, objects);
        Assert.Equal(actors, after.Item2);

        // The pool now holds the model that the window has used.
        const uint twin = WorldGame.FirstMadeUpPlayer + 2;
        // The twin must have the same rid and gender as stated here, or it might not get the
        // pooled model and the check below would prove little.
        game.ShowPlayer(twin, game.Player.Position + Vector3.UnitX, brief => Assert.Equal((1u, 1u), (brief.rid, brief.gender)));
        var taker = game.StepUntilShown(twin);
        // The world's player must not inherit the window's state: its animator runs and its
        // effects lie on the default layer.
        Assert.Equal((true, "Default"), (taker.AnimationCtrl!.mAnimator!.Enabled, taker.SkillEffectPlayer!.mLayer));
    }

    [Fact]
    public void An_effect_that_loads_after_its_window_has_closed_is_not_seen_in_the_next()
    {
        using var game = WorldGame.Enter();
        MainGame.GlobalComp!.StartRoutine(FiguresPage.Show());
        game.StepUntil(() => WorldGame.Shown<UIModelHelper>().Any(helper => helper.m_ModelGo is not null), "shows the figures");
        var helper = WorldGame.Shown<UIModelHelper>().Single();
        var model = helper.m_ModelGo!;
        helper.PlayAnimation("attack_1");
        // Returns the model while the effects of the attack may still be loading; the step after
        // it lets them arrive late.
        helper.Unspawn();
        game.Step(1);

        helper.LoadTemplateAsync("L_Avatar/Emberwright_w", null);
        // Getting the very same model back is the condition of this test, since only that one
        // could carry a late effect.
        game.StepUntil(() => helper.m_ModelGo == model, "shows the same model again");
        // The model is itself a pooled object, so the list must hold it alone. An effect that had
        // been attached late would appear as a second entry.
        Assert.Equal([model], model.GetComponentsInChildren<PoolSceneObject>(includeInactive: true).Select(pooled => pooled.SceneObject));
    }

    [Fact]
    public void Each_figure_of_the_gallery_turns_with_its_own_drag_and_all_disappear_with_their_page()
    {
        using var game = WorldGame.Enter();
        MainGame.GlobalComp!.StartRoutine(FiguresPage.Show());
        game.StepUntil(() => WorldGame.Shown<UIModelHelper>().Any(helper => helper.m_ModelGo is not null), "shows the figures");
        game.Step(1);
        game.Shot("figures");
        var texture = WorldGame.Shown<UIPreviewTexture>().Single();
        Assert.Equal(new Vector3(0, -1000, 0), texture.Position);
        (string Area, SceneObject Model)[] figures =
        [
            ("Pictured", texture.mSceneObject!), ("Placed", WorldGame.Shown<UIPreviewModel>().Single().mSceneObject!),
            ("Loaded", WorldGame.Shown<UIModelHelper>().Single().m_ModelGo!),
        ];
        foreach (var (area, model) in figures)
        {
            // Rotations are noted anew before each drag, so the comparison finds only what this
            // drag has turned, and not the figures turned earlier.
            var before = figures.ToDictionary(figure => figure.Model, figure => figure.Model.Transform.Rotation);
            var at = game.ScreenPointOf(game.Find("Panel/" + area)!);
            game.Drag(at, at + new Vector2(80, 0));
            Assert.Equal([model], before.Where(old => old.Key.Transform.Rotation != old.Value).Select(old => old.Key));
        }

        game.Click("Panel/CloseButton");
        game.Step(0.2f);
        // A model may be destroyed or merely go back to the pool inactive; either counts as gone.
        Assert.All(figures, figure => Assert.False(figure.Model.IsAlive() && figure.Model.ActiveSelf));
        Assert.Null(texture.mRenderTexture);
        Assert.Equal(0, UIPreviewTexture.GetStaticModelShowIdx());
    }

    [Fact]
    public void A_hundred_pages_with_a_pictured_figure_share_one_texture_and_leave_no_camera()
    {
        using var game = WorldGame.Enter();
        game.OnServer((_, player) => GameMaster.Empty(player.Map!));
        // Collects the texture of each page. After 106 pages the set must hold exactly one, and
        // the check for null is needed because a null would count as an entry too.
        var textures = new HashSet<RenderTexture>();
        (int Objects, int Cameras) Cycle(int times)
        {
            for (var i = 0; i < times; i++)
            {
                var showing = MainGame.GlobalComp!.StartRoutine(FiguresPage.Show())!;
                game.StepUntil(() => !showing.Running, "shows the page");
                // Leaves the page up for 0, 1 or 2 further frames; the warm-up of 6 passes covers
                // each of these twice.
                game.Step(i % 3 * WorldGame.Frame);
                var preview = WorldGame.Shown<UIPreviewTexture>().Single();
                textures.Add(preview.mRenderTexture!);
                // Destroys the whole canvas without its close button, so the figure's own
                // components must clear up after themselves.
                EngineObject.Destroy(preview.GetComponentInParent<Canvas>()!.SceneObject);
                game.Step();
            }
            game.Step(1);
            return (WorldGame.CountObjects(), Application.Rendering.Cameras.Count);
        }

        var before = Cycle(6);
        var after = Cycle(100);
        Assert.NotNull(Assert.Single(textures));
        Assert.Equal(before.Cameras, after.Cameras);
        Assert.InRange(after.Objects, 0, before.Objects);
    }

    private static UIModelWithSceneHelper Open(WorldGame game)
    {
        UIManager.Instance.ShowSysWindow(Window);
        // The helper can exist before its model does, so the wait is for the model and not for the
        // window.
        game.StepUntil(() => WorldGame.Shown<UIModelWithSceneHelper>().Any(helper => helper.m_ModelGo is not null), "shows the figure");
        return WorldGame.Shown<UIModelWithSceneHelper>().Single();
    }
}
