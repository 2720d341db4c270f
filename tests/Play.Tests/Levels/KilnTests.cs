/*
 * Plays through the Great Kiln: its three phases, its win and its loss, and the ways out of it.
 * AtTheDoor prepares the role, and then either a Newcomer plays by what the screen shows, or the
 * test jumps from room to room and lets BeatAll kill the beasts on the server. Living reads the
 * server's units, while Phase, doors and reachable places come from the client, so the tests wait
 * for the client to catch up after each kill.
 */
using Kiln.Harness;
using Kiln.Play.Tests.Story;
using Kiln.Sample.Server;
using Net;
using zr;
using zr.Dungeon;

namespace Kiln.Play.Tests.Levels;

/// <summary>Inside the Great Kiln, and the end of the story.</summary>
public sealed class KilnTests
{
    /// <summary>
    /// Village and Kiln are maps; ShelfRoom and Hearth are tags inside the kiln.
    /// </summary>
    private const uint Village = 1001, Kiln = 2001, ShelfRoom = 402, Hearth = 403;
    private const uint Clodling = 2007, King = 2102, OldGlaze = 3007, Exact = 2;

    private static uint Phase => InstanceManager.Instance.InstancePhase;

    /// <summary>
    /// The scene counts as burning as soon as one such behaviour is shown.
    /// </summary>
    private static bool IsAblaze => WorldGame.Shown<MirrorSceneBehaviour>().Any();

    [Fact]
    public void A_newcomer_beats_the_King_lights_the_first_fire_and_finds_the_kiln_fresh_the_second_time()
    {
        using var game = AtTheDoor();
        var newcomer = new Newcomer(game);
        newcomer.PlayUntil(() => game.Find("PhaseName") != null && game.IsInPlay);
        AssertFresh(game);
        game.Shot("kiln-1-ash");

        newcomer.PlayUntil(() => Phase == 2);
        game.Step(0.5f);
        game.Shot("kiln-2-open");
        // Beating the first room opens only the next one; the way to the King stays shut.
        Assert.Equal((true, false), (CanReach(ShelfRoom), CanReach(Hearth)));
        newcomer.PlayUntil(() => game.Read("Beaten") == "1/4");
        game.Shot("kiln-3-moths");
        // Waits until the King has lost over a tenth of his health, so that the picture shows a
        // fight under way.
        newcomer.PlayUntil(() => Living(game).Any(beast => beast.Actor.Id == King && beast.Health < beast.MostHealth * 0.9));
        game.Shot("kiln-4-king");

        newcomer.PlayUntil(() => game.Find(Newcomer.WayOut) != null);
        Assert.False(game.Sees("+2"), "tips repeat what the window lists");
        game.Step(1);
        game.Shot("kiln-5-won");
        Assert.True(IsAblaze && game.Sees("The embers breathe again"));
        Assert.Equal(3u, InstanceManager.Instance.InstanceMark);
        // Asked of the server, so the prize is really in the bag and not just listed in the
        // window.
        Assert.NotEqual(0, game.Server.Get<Belongings>().Count(game.ServerPlayer, OldGlaze));

        // The first fire is lit and its cut-scene skipped before the second visit. AssertFresh
        // then proves that neither the blaze nor the open doors are carried over.
        newcomer.PlayThrough(115);
        game.Click("SkipButton");
        game.StepUntil(() => !TimelineManager.Instance.IsPlaying(), "has skipped the first fire");
        SceneHelp.JumpToScene(Kiln);
        game.StepUntilInPlay(Kiln);
        AssertFresh(game);
    }

    [Fact]
    public void A_Warden_on_auto_fight_does_not_stand_inside_the_King()
    {
        const float Skirt = 1.3f;
        using var game = AtTheDoor();
        new Newcomer(game).PlayUntil(() => Living(game).Any(beast => beast.Actor.Id == King));
        // Single also checks that no other beast is left alive beside the King.
        var king = Living(game).Single();

        var distances = new List<float>();
        // At most 400 samples of 0.1 seconds, so 40 seconds of fighting, or fewer if the King
        // falls sooner.
        while (king.IsAlive && distances.Count < 400)
        {
            game.Step(0.1f);
            distances.Add(king.DistanceTo(game.ServerPlayer));
        }

        // Keeps the next check from passing for nothing: a Warden who stood far off all the time
        // would have no close samples either.
        Assert.True(king.Health < king.MostHealth * 0.8, "the Warden has not fought");
        // Up to a tenth of the samples may be too close, rounded down: 40 of 400, or 9 of 95.
        Assert.InRange(distances.Count(distance => distance < Skirt), 0, distances.Count / 10);
    }

    [Fact]
    public void A_lost_link_keeps_the_phase_and_the_last_fall_ends_the_visit()
    {
        using var game = AtTheDoor();
        game.GoTo(Kiln);
        BeatAll(game);
        game.GoTo(Kiln, ShelfRoom);
        BeatAll(game);
        game.GoTo(Kiln, Hearth);
        game.StepUntil(() => Living(game).Any(), "meets the King", within: 60);

        // The client builds a new player after a lost link, so a different object is the sign that
        // he is back and not still in the old scene.
        var figure = game.Player;
        InstanceManager.Instance.IsAutoFighting = true;
        game.CutLink();
        game.StepUntil(() => game.IsInPlay && game.Player != figure, "is back");
        Assert.True(InstanceManager.Instance.IsAutoFighting);
        // Switched off so that the role does not go on fighting the King while its falls are
        // counted.
        InstanceManager.Instance.IsAutoFighting = false;
        game.Step(1);
        // Still the third phase, and its cut-scene does not start over for a player who has seen
        // it.
        Assert.Equal((3u, "The Firing Room", false), (Phase, game.Read("PhaseName"), TimelineManager.Instance.IsPlaying()));
        Assert.Empty(DoorObjectManager.Instance.DoorObjects);
        Assert.Equal(King, Assert.Single(Living(game)).Actor.Id);

        // Three falls are mended, with 2, 1 and 0 left afterwards. The fourth, further down, ends
        // the visit.
        for (var left = 2; left >= 0; left--)
        {
            game.OnServer((master, player) => master.Kill(player, player));
            game.Click("ReliveButton");
            game.StepUntil(() => game.Sees($"Mendings left: {left}") && !game.Player.IsDead(), "is mended");
        }

        // From the start, where fallen players revive, auto-fight finds the way through the open rooms.
        game.Click("PhaseName");
        game.StepUntil(() => Living(game).Single().Foe != null, "is back at the King");

        game.OnServer((master, player) => master.Kill(player, player));
        game.StepUntil(() => game.Sees("Not this time"), "hears that it is lost");
        game.Step(1);
        game.Shot("kiln-6-lost");
        Assert.False(IsAblaze);
        // Nothing is clicked here: the lost visit leads back to the village by itself, with the
        // player alive and the task still open.
        game.StepUntilInPlay(Village);
        Assert.False(game.Player.IsDead());
        Assert.True(Newcomer.MainTask is { Define.Id: 114, IsDone: false });
    }

    [Fact]
    public void A_drop_behind_a_shut_door_does_not_keep_auto_fight_from_the_beasts()
    {
        using var game = AtTheDoor();
        game.GoTo(Kiln);
        // The shelf room, which is shut off as long as the first phase lasts.
        var behind = game.ServerPlayer.Map!.Stage.Find(LevelNode.Tag, ShelfRoom)!.Position;

        // The first drop flies to the player by itself. That leaves no time for the second, which must be walked to.
        game.Receive(new S2CNwarDrop { drop_type = Exact, drops = { Behind(uint.MaxValue), Behind(uint.MaxValue - 1) } });
        game.Step(3);
        game.Click("PhaseName");
        // A role that kept making for the drop would be stopped by the door and beat nothing
        // within the 20 seconds.
        game.StepUntil(() => game.Read("Beaten") == "1/5", "beats a Clodling", within: 20);

        PkgDropGive Behind(uint id) => new() { oid = id, type = 1, gid = OldGlaze, num = 1, time = Game.Instance.ServerTime, pos = behind.ToWire() };
    }

    [Fact]
    public void A_player_who_leaves_early_is_asked_first()
    {
        using var game = AtTheDoor();
        game.GoTo(Kiln);
        // Starts auto-fight, which gives the last assertion its point: leaving must end it.
        game.Click("PhaseName");
        game.Click("ExitButton");
        game.StepUntil(() => game.Sees("so will the King"), "is asked");
        game.Step(1);
        game.Shot("kiln-7-leave");
        // Asking alone must not move the player; only the OK button does.
        Assert.Equal(Kiln, SceneHelp.Instance.CurSceneID);

        game.Click("OKButton");
        game.StepUntilInPlay(Village);
        Assert.Equal((null, "Inside the Kiln"), (game.Read("PhaseName"), game.Read(Newcomer.Card)));
        Assert.False(InstanceManager.Instance.IsAutoFighting);
    }

    [Fact]
    public void A_team_wins_together_even_if_one_has_fallen_and_what_a_full_bag_cannot_take_comes_by_post()
    {
        using var game = AtTheDoor();
        // Declared after the game and so disposed before it, while the server she is linked to
        // still runs.
        using var eve = new Actors.Companion(game);
        var (her, belongings) = (game.Server.Get<Players>().Find(eve.Client.Uuid)!, game.Server.Get<Belongings>());
        game.GoTo(Kiln);
        game.OnServer((master, player) =>
        {
            // The task must be accepted before the King falls, so that the win can mark it as done
            // at the end.
            master.SkipToTask(player, 114, accept: true);
            game.Server.Get<Travel>().Go(her, player.Map!, player.Position);
            Spoils.DropTests.FillBag(game);
        });
        eve.StepUntil(() => her.IsPresent && her.Map == game.ServerPlayer.Map, "has company");
        // She falls before the first room is beaten and lies there for the rest of the fight, yet
        // has to get her share.
        game.OnServer((master, _) => master.Kill(her, her));

        BeatAll(game);
        game.GoTo(Kiln, ShelfRoom);
        BeatAll(game);
        game.GoTo(Kiln, Hearth);
        game.StepUntil(() => Living(game).Any(), "meets the King", within: 60);
        game.OnServer((master, player) => master.Kill(Living(game).Single(), player));
        game.StepUntil(() => game.Sees("Osk has brought a letter"), "hears of the letter", within: 10);
        game.StepUntil(() => game.Find(Newcomer.WayOut) != null, "hears of the win");
        game.Step(1);
        game.Shot("kiln-8-full");
        // Nothing fits into the full bag of the player, so his count stays at 0 and the prize must
        // be in his latest letter. Her bag has room and takes it directly.
        Assert.Equal((0, true), (belongings.Count(game.ServerPlayer, OldGlaze), belongings.Count(her, OldGlaze) > 0));
        Assert.Contains(Post.LettersOf(game.ServerPlayer)[^1].Gifts, gift => gift.Goods == OldGlaze);
        Assert.True(Newcomer.MainTask is { Define.Id: 114, IsDone: true });

        // An impatient player clicks twice before the server answers.
        var refusals = 0;
        // Subscribed before the two calls, so that an error raised by the second one is counted.
        // The count is read only after the way home, when the server has had time to answer both.
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SYS_ERROR, _ => refusals++);
        InstanceHelper.ExitInstance();
        InstanceHelper.ExitInstance();
        game.StepUntilInPlay(Village);
        Assert.Equal(0, refusals);
    }

    /// <summary>Enters with a role whose task leads into the kiln, strong enough not to fall on the way.</summary>
    private static WorldGame AtTheDoor() => WorldGame.Enter(new()
    {
        GraphicLevel = 3,
        Prepare = (master, player) =>
        {
            master.SkipToTask(player, 114);
            master.SetLevel(player, 15);
        },
    });

    /// <summary>
    /// Evaluated anew at each enumeration, so every use sees the beasts alive at that moment.
    /// </summary>
    private static IEnumerable<Beast> Living(WorldGame game) => game.ServerPlayer.Map!.Units.OfType<Beast>().Where(beast => beast.IsAlive);

    private static bool CanReach(uint tag) => InstanceHelper.CanWalkTo(LevelObjectHelper.GetTagPosition(tag));

    private static void BeatAll(WorldGame game)
    {
        // Must be read before the kills. Taken afterwards, it could already be the new phase, and
        // the wait below would run out.
        var phase = Phase;
        game.StepUntil(() => Living(game).Any(), "meets the beasts of the room");
        // The list is made first, because each kill changes the very set that Living runs over.
        game.OnServer((master, player) => Living(game).ToList().ForEach(beast => master.Kill(beast, player)));
        game.StepUntil(() => Phase > phase, "comes to the next phase");
    }

    private static void AssertFresh(WorldGame game)
    {
        // Leaves the client a second to build doors and beasts before they are counted.
        game.Step(1);
        Assert.Equal(("The Ash Room", "0/5"), (game.Read("PhaseName"), game.Read("Beaten")));
        Assert.Equal(Enumerable.Repeat(Clodling, 5), Living(game).Select(beast => beast.Actor.Id));
        // Both doors stand, the second room cannot be reached, and no fire burns.
        Assert.Equal((2, false, false), (DoorObjectManager.Instance.DoorObjects.Count, CanReach(ShelfRoom), IsAblaze));
    }
}
