/*
 * Checks where names, marks, bars, speech and arrows are placed on the screen, when they are
 * hidden, and what the panel of another player shows. Show and ShowBeast bring made-up actors into
 * view, and PlateOf finds the name that belongs to one. Plates are not switched off when hidden
 * but moved below the screen, so most tests judge visibility by LocalPosition. Placement follows
 * the game's steps, so a test has to step between a change and its assertion, unless it calls
 * UpdatePosition itself.
 */
using System.Numerics;
using System.Text;
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests.Actors;
using Net;
using zr;
using zr.ui.wui;

namespace Kiln.Play.Tests.Display;

/// <summary>Names and marks over heads, and the panel of another player.</summary>
public sealed class PlateTests
{
    /// <summary>
    /// The first of the made-up identities. Show adds its number to it, so each guest in a test
    /// needs a different one.
    /// </summary>
    private const uint Guest = WorldGame.FirstMadeUpPlayer;
    private const float WidestPlate = 240;

    [Fact]
    public void Odd_names_are_shown_as_written_and_stay_within_their_plate()
    {
        using var game = WorldGame.Enter();
        string[] names = ["<size=90>Big</size>", new('W', 60), "도공 Горшечник 陶工"];
        foreach (var (index, name) in names.Index())
        {
            var label = PlateOf(Show(game, (uint)index, name)).TextLabel!;
            game.Step();
            // Markup in a name must appear as plain characters and not change the label's size.
            Assert.Contains(zr.TextHelper.PlainName(name), label.Text);
            // The lower limit of 1 rules out a label that has collapsed to nothing.
            Assert.InRange(label.Rect.Rect.Width, 1, WidestPlate);
        }
    }

    [Fact]
    public void A_plate_stays_over_its_head_while_the_camera_moves()
    {
        using var game = WorldGame.Enter();
        var guest = Show(game, 0, "Still");
        var plate = PlateOf(guest);
        var (start, gap) = (Head(), Gap());

        // The key stays down for all 15 frames, so the camera moves in each of them.
        Application.Input.InjectKey(KeyCode.A, down: true);
        for (var frame = 0; frame < 15; frame++)
        {
            game.Step();
            // The gap is taken relative to the head in the same frame, so a plate that follows one
            // frame late would be noticed.
            Assert.InRange(Vector2.Distance(gap, Gap()), 0, 0.1f);
        }
        // Without this the loop would also pass if the camera stood still.
        Assert.True(Vector2.Distance(start, Head()) > 50, "the camera has not moved");

        Vector2 Head() => game.ScreenPointOf(guest.GetModelParent()!.Transform.Position + plate.HeadOffset);
        Vector2 Gap() => game.ScreenPointOf(plate.Trans!.SceneObject) - Head();
    }

    [Fact]
    public void What_is_said_lies_over_all_names_and_under_the_main_display()
    {
        using var game = WorldGame.Enter();
        var (speaker, neighbour) = (Show(game, 0, "Chatty"), Show(game, 1, "Quiet"));
        speaker.ShowDialogBubble("Shall we go to the lake?", 5);
        game.Step();

        var words = game.Find("ChatMsgText")!;
        // InRange includes its limits, so the 1 added and taken away demands an order strictly
        // between the names and the main display.
        Assert.InRange(OrderOf(words), OrderOf(PlateOf(neighbour).TextLabel!.SceneObject) + 1, OrderOf(game.Find("Vitals")!) - 1);

        int OrderOf(SceneObject part) => part.GetComponentInParent<Canvas>()!.SortingOrder;
    }

    [Fact]
    public void No_name_shines_through_a_wall_or_is_cut_by_a_card()
    {
        using var game = WorldGame.Enter();
        var guest = Show(game, 0, "Shy");
        var plate = PlateOf(guest);
        game.Step(0.5f);
        Assert.True(IsSeen());

        var (head, eye) = (guest.GetModelParent()!.Transform.Position + plate.HeadOffset, Game.Instance.MainCamera!.Transform.Position);
        // Stands on the line from the head to the camera, 30 percent of the way from the head, in
        // the layer for collisions.
        var wall = new SceneObject("Wall") { Layer = Layers.Collision, Transform = { Position = Vector3.Lerp(head, eye, 0.3f) } };
        wall.AddComponent<BoxCollider>().Size = new Vector3(0.3f);
        game.Step(0.5f);
        Assert.False(IsSeen());
        EngineObject.DestroyNow(wall);
        game.Step(0.5f);
        Assert.True(IsSeen());

        foreach (var name in new[] { "Vitals", "ChatButton", "SkillBar/1", "TaskCard1" })
        {
            var card = PutOverHalfOf(plate, name, game);
            game.Step(0.1f);
            Assert.False(IsSeen(), name + " cuts the name");
            // Hiding the card brings the name back, which shows that this card was the reason, and
            // clears the place for the next one.
            card.SetActive(false);
            game.Step(0.1f);
            Assert.True(IsSeen());
        }

        // A window sends the main display away.
        PutOverHalfOf(plate, "SmallMap", game);
        game.Step(0.1f);
        Assert.False(IsSeen());
        // The map still lies over the name here. It stops counting once the window has sent the
        // main display away.
        UIManager.Instance.ShowSysWindow("UIChatWindow");
        game.Step(0.5f);
        Assert.True(IsSeen());

        bool IsSeen() => plate.Trans!.LocalPosition.Y > -Application.Screen.Height;
    }

    [Fact]
    public void Of_two_names_in_one_place_the_nearer_is_shown_and_that_of_a_target_or_speaker_always()
    {
        using var game = WorldGame.Enter();
        // The camera looks down, so its direction is flattened to the ground. Both guests stand on
        // this line, 3 and 3.4 units away, and their names fall on each other.
        var ahead = Vector3.Normalize(Game.Instance.MainCamera!.Transform.Forward with { Y = 0 });
        var (near, far) = (Show(game, 0, "Nearer", 3 * ahead), Show(game, 1, "Farther", 3.4f * ahead));
        game.Step(0.5f);
        Assert.Equal((true, false), (IsSeen(near), IsSeen(far)));

        // Makes the farther guest the target, which now wins over the nearer one.
        ClientEventMgr.FireWith(ClientEvent.CE_CLICKPLAYER, far.GetModel());
        game.Step(0.5f);
        Assert.Equal((false, true), (IsSeen(near), IsSeen(far)));

        near.ShowDialogBubble("I am here, too!", 5);
        game.Step();
        // Speaking does not take the place from the target. Both names are shown, although they
        // overlap.
        Assert.Equal((true, true), (IsSeen(near), IsSeen(far)));

        static bool IsSeen(Actor actor) => PlateOf(actor).Trans!.LocalPosition != HudPlacement.Parked;
    }

    [Fact]
    public void A_chosen_beast_has_its_name_and_life_bar_even_if_it_came_into_view_while_beasts_are_hidden()
    {
        using var game = WorldGame.Enter();
        // Set before the beast exists, so it comes into view already hidden.
        ShieldManager.Instance.NomralMonsterVisible = false;
        game.ShowBeast(WorldGame.FirstMadeUpBeast, 2001, game.Free(12));
        // Waits only for the actor's transform, since its body is hidden by the setting above.
        game.StepUntil(() => ActorManager.Instance!.GetActor(WorldGame.FirstMadeUpBeast) is { Trans: not null }, "comes into sight");
        var beast = ActorManager.Instance!.GetActor(WorldGame.FirstMadeUpBeast)!;
        game.Player.AttackCtrl!.CurSelectActor = beast.GetActorComp();
        game.Step(0.5f);

        var bar = beast.GetModelParent()!.GetComponent<UI3DProgressBar>()!;
        Assert.DoesNotContain(HudPlacement.Parked, new[] { PlateOf(beast).Trans!.LocalPosition, bar.Trans!.LocalPosition });
    }

    [Fact]
    public void No_life_bar_is_left_without_its_name_behind_the_camera_far_away_under_a_card_and_before_the_foe_is_seen()
    {
        using var game = WorldGame.Enter();
        game.ShowBeast(WorldGame.FirstMadeUpBeast, 2001, game.Free(12));
        game.StepUntil(() => ActorManager.Instance!.GetActor(WorldGame.FirstMadeUpBeast) is { Trans: not null }, "comes into sight");
        var beast = ActorManager.Instance!.GetActor(WorldGame.FirstMadeUpBeast)!;
        game.Player.AttackCtrl!.CurSelectActor = beast.GetActorComp();
        var bar = beast.GetModelParent()!.GetComponent<UI3DProgressBar>()!;
        game.Step();
        // Ends as soon as either the body or the bar is there. The assertion after it fails if the
        // bar came first.
        game.StepUntil(() => beast.IsResLoaded || IsSeen(), "shows the beast");
        Assert.True(beast.IsResLoaded);
        game.Step(0.5f);
        var view = Game.Instance.MainCamera!;
        // A point in the middle of the topmost row of pixels. Taken at a depth of 150 it is on the
        // screen but far away.
        var top = view.PixelRect.Center with { Y = view.PixelRect.YMax - 1 };

        foreach (var (place, isSeen) in new[]
        {
            (beast.Position, true),
            (view.Transform.Position - 5 * view.Transform.Forward, false),
            (view.ScreenToWorld(new Vector3(top, 150)), false),
        })
        {
            // Places the bar for a chosen point without a step, so the game cannot move it back to
            // the beast before it is checked.
            bar.UpdatePosition(place, Vector3.Zero, Vector3.Zero);
            Assert.Equal(isSeen, IsSeen());
        }

        game.Step();
        Assert.True(IsSeen());
        game.Player.AttackCtrl!.CurSelectActor = null;
        game.Step();
        Assert.False(IsSeen());
        // Hiding and showing all beasts must not bring back the bar of one that is no longer
        // selected.
        ShieldManager.Instance.NomralMonsterVisible = false;
        ShieldManager.Instance.NomralMonsterVisible = true;
        game.Step();
        Assert.Equal((false, false), (PlateOf(beast).Visible, IsSeen()));
        game.Player.AttackCtrl!.CurSelectActor = beast.GetActorComp();
        game.Step();
        Assert.True(IsSeen());
        var card = PutOverHalfOf(PlateOf(beast), "TaskCard1", game);
        game.Step(0.1f);
        Assert.False(IsSeen());
        card.SetActive(false);
        game.Step();

        // The last blow empties the bar before it goes.
        beast.CurLife = 0;
        beast.Kill();
        game.Step(0.4f);
        // The name goes first, while the bar is still seen 0.4 seconds after the blow. One second
        // after it, the bar is gone too.
        Assert.Equal((false, true), (PlateOf(beast).Visible, IsSeen()));
        game.Step(0.6f);
        Assert.False(IsSeen());

        // A parked bar lies more than a screen's height below the middle.
        bool IsSeen() => bar.Trans!.LocalPosition.Y > -Application.Screen.Height;
    }

    /// <summary>
    /// The arrow's offset on the screen is twice the radius of the ellipse in that direction: 2 *
    /// 110 = 220 to the side and 2 * 90 = 180 upwards.
    /// </summary>
    [Theory]
    [InlineData(5, 0, 220, 0)]
    [InlineData(-5, 0, -220, 0)]
    [InlineData(0, 5, 0, 180)]
    public void An_arrow_lies_on_its_ellipse_round_the_player(float right, float ahead, float x, float y)
    {
        using var game = WorldGame.Enter();
        var (from, view) = (game.Player.Trans!.Position, Game.Instance.MainCamera!.Transform);
        var target = new SceneObject("Target");
        // Uses the camera's own axes, so a target to the right or above is exactly there on the
        // screen too.
        target.Transform.Position = from + view.Right * right + view.Up * ahead;
        var arrow = target.AddComponent<UI3DTargetGuide>();
        arrow.ResetStyleInfo(new() { EllipseRadius1 = 110, EllipseRadius2 = 90 });

        arrow.UpdatePosition();

        var way = game.ScreenPointOf(arrow.Trans!.SceneObject) - game.ScreenPointOf(from);
        Assert.InRange(Vector2.Distance(new Vector2(x, y), way), 0, 1);
        // The product of two directions is 1 when they agree, so the arrow has to point away from
        // the player.
        Assert.InRange(Vector2.Dot(Vector2.Normalize(way), arrow.Trans.Up.AsVector2()), 0.99f, 1.01f);
    }

    [Fact]
    public void A_missing_picture_is_not_drawn_and_a_player_who_leaves_while_a_mark_loads_leaves_nothing_behind()
    {
        using var game = WorldGame.Enter();
        var window = game.Find("UIHudActorWindow")!;
        // Lets the display settle, so that parts still arriving from the start of the game do not
        // change the count.
        game.Step(3);
        var before = CountShown();

        var guest = Show(game, 0, "Brief");
        var icons = guest.GetBehavior<HeadIconsBehavior>()!;
        icons.SetIconComponent(HeadIconsBehavior.Mine, new() { SpritName = "Mainwindow@Nothing" });
        icons.SetIconComponent(HeadIconsBehavior.Team, new() { SpritName = "Mainwindow@Help" });
        // The mark without a picture keeps its component, but its sprite is switched off.
        Assert.False(icons.GetIconComponent(HeadIconsBehavior.Mine)!.Sprite!.Enabled);
        Assert.True(icons.GetIconComponent(HeadIconsBehavior.Team)!.Sprite!.Enabled);

        guest.GetModelParent()!.AddComponent<UI3DSceneObject>().TemplatePath = NpcHeadBehavior.TASK_DONE_STATE_ICON_TEMPLATE;
        // Follows without a step in between, so the player leaves while the template of the mark
        // is still loading.
        game.Receive(new S2CNwarDisappear { uuid = Guest });
        game.Step(1);
        Assert.Equal(before, CountShown());

        int CountShown() => window.GetComponentsInChildren<Transform>().Length;
    }

    [Fact]
    public void The_panel_of_a_player_shows_at_most_full_life_and_closes_when_the_map_changes()
    {
        using var game = WorldGame.Enter();
        var guest = Show(game, 0, "Hollow");
        // The guest arrives with more life than its maximum of 0. The panel caps the first number
        // and shows 0/0.
        Assert.Equal((100, 0), (guest.CurLife, guest.FullLife));

        ClientEventMgr.FireWith(ClientEvent.CE_CLICKPLAYER, guest.GetModel());
        game.StepUntil(() => game.Read("PlayerHpBar/NameText") == "Hollow", "shows the panel", within: 1);
        Assert.Equal("0/0", game.Read("PlayerHpBar/HpText"));
        guest.FullLife = 250_000_000;
        guest.CurLife = 120_999_999;
        // Millions are cut off, not rounded: 120,999,999 becomes 120M.
        Assert.Equal("120M/250M", game.Read("PlayerHpBar/HpText"));

        game.GoTo(Fight.Arena.Lake);
        Assert.False(game.Sees("Hollow"));
    }

    [Fact]
    public void In_Korean_the_display_and_the_names_of_people_are_translated()
    {
        using var game = WorldGame.Enter(new() { Language = nameof(LanguageType.KOREAN) });
        game.StepUntil(() => game.Sees("루마") && game.Find("TaskName") is not null, "shows Luma and the first task");

        // Markup is removed first because its tags are ASCII letters. The player's own name is
        // left out, and a single letter, as in "x2", does not count as English.
        var english = WorldGame.Shown<Label>()
            .Select(label => System.Text.RegularExpressions.Regex.Replace(label.Text, "<[^>]*>", ""))
            .Where(text => text != game.Player.UserName && text.Count(char.IsAsciiLetter) > 1);
        Assert.Empty(english);
    }

    /// <summary>
    /// Without a given way the guests stand 2 units to the side and one unit apart by their number,
    /// so their names do not share a place.
    /// </summary>
    private static Actor Show(WorldGame game, uint nth, string name, Vector3? way = null)
    {
        game.ShowPlayer(Guest + nth, game.Player.Position + (way ?? new Vector3(2, 0, nth)), brief => brief.name = Encoding.UTF8.GetBytes(name));
        var guest = game.StepUntilShown(Guest + nth);
        game.Step(0.2f);
        return guest;
    }

    private static SceneObject PutOverHalfOf(UI3DText plate, string name, WorldGame game)
    {
        var card = game.Find(name)!.Transform;
        var (left, middle) = (card.Rect!.Rect.X, card.Rect.Rect.Center.Y);
        // Moves the card by the distance from the middle of its left edge to the plate, so it
        // covers the right half of the name.
        card.Position += plate.Trans!.Position - card.PointToWorld(new Vector3(left, middle, 0));
        // Keeps a layout group from putting the card back in its row.
        card.SceneObject.AddComponent<LayoutElement>().IgnoresLayout = true;
        return card.SceneObject;
    }

    private static UI3DText PlateOf(Actor actor) => actor.GetBehavior<TextNameBehavior>()!.NameComponent!;
}
