/*
 * Visits the village and its neighbouring map to check statues, the camera, fading houses, changes
 * of line and the points on both maps. The tests enter a world, place the player through the
 * server or let him walk, and then measure what the scene shows: angles, distances, material
 * properties, label texts or pixels on a map. Several compare flat directions or places, with the
 * height left out. Waits often come before measurements because the camera, the fading and the
 * windows need time to settle.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests.Actors;
using Net;
using zr;
using zr.Dungeon;
using zr.ui.wui;

namespace Kiln.Play.Tests.Spoils;

/// <summary>What players meet in the village: statues, houses, each other, and the points on the maps.</summary>
public sealed class VillageSightsTests
{
    private const uint Village = 1001, KilnDoor = 106, FirstPlinth = 111;

    /// <summary>
    /// Read from the current actor manager at each use, so it also holds after a reconnect.
    /// </summary>
    private static Dictionary<UnitID, WorshipModel> Statues => ActorManager.Instance!.WorshipModelSet;

    [Fact]
    public void The_best_role_stands_in_stone_and_is_admired_once()
    {
        using var game = WorldGame.Enter();
        game.StepUntil(() => Statues.Values.FirstOrDefault()?.IsResLoaded == true, "has the statue far away");
        // The statue is loaded from afar, but its rank must stay hidden until the player is near.
        Assert.False(game.Sees("No. 1"));
        game.GoTo(Village, FirstPlinth);
        game.StepUntil(() => game.Sees("Admire"), "is offered the button");
        Places.AssertAt(LevelObjectHelper.GetTagPositionsByType("special_pos")[0], Statues.Values.Single());
        game.StepUntil(() => game.Sees("No. 1"), "reads the rank", within: 1);
        Assert.NotNull(game.Find("Button/Image"));

        game.Click("Button/Text");
        game.StepUntil(() => game.Sees("tries not to look pleased"), "is thanked");
        Assert.False(game.Sees("Admire"));

        var before = game.Player;
        game.CutLink();
        game.StepUntil(() => game.IsInPlay && game.Player != before && game.Sees("Admire"), "is back");
        // The button's image is there before the first admiration and gone after the reconnect, so
        // the client has learned from the server that this statue was admired.
        Assert.Null(game.Find("Button/Image"));
        game.Click("Button/Text");
        game.Step(0.5f);
        // The second click adds nothing: the list still holds the one entry. The statue, too, must
        // not have been doubled by the new entry into the world.
        Assert.Equal([1u], game.ServerPlayer.State<S2CPlayerWorship>().worshiped);
        Assert.Single(Statues);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_camera_turns_behind_whoever_is_led_towards_it_unless_he_has_turned_it_himself(bool turnsIt)
    {
        using var game = WorldGame.Enter();
        game.GoTo(Village, KilnDoor);
        // Sets the camera's yaw to a known start, so that the walk to the well leads towards it.
        Camera3DControl.Instance!.RuntimeInputData.CurCameraAngle_Y = 0;
        game.Step(0.5f);
        TargetPathManager.Instance.GoToConstPosition(SceneObject.Find("Solids/Spots/ByTheWell")!.Transform.Position);
        game.StepUntil(game.Player.IsWalking, "sets off");
        if (turnsIt)
            game.Drag(new Vector2(700, 400), new Vector2(760, 400));
        game.Step(2);
        var angle = Vectors.Angle(Game.Instance.MainCamera!.Transform.Forward with { Y = 0 }, game.Player.ForwardDir with { Y = 0 });
        // Below 90 degrees the camera looks the way the player goes. That is expected if it was
        // left alone; after a drag it must still face him, above 90.
        Assert.Equal(turnsIt, angle > 90);
    }

    [Fact]
    public void The_camera_shows_both_who_talk_even_if_it_was_turning_to_the_way_as_they_met()
    {
        const uint wenna = 2;
        using var game = WorldGame.Enter();
        var other = NpcManager.Instance.GetNpcByNpcId(wenna)!;
        // Five units in front of her, so the walk to her is short.
        var start = other.Position + 5 * other.ForwardDir;
        // The second time, the window need not load, and opens before the way has ended.
        for (var talk = 0; talk < 2; talk++)
        {
            game.OnServer((_, player) => game.Server.Get<Sample.Server.Movement>().Teleport(player, new Vector2(start.X, start.Z)));
            game.Step(1);
            // Looking along her own forward direction, the camera faces the player who walks
            // towards her and has to begin turning as he sets off.
            Camera3DControl.Instance!.RuntimeInputData.CurCameraAngle_Y = other.Trans!.EulerAngles.Y;
            game.Step(0.5f);
            TargetPathManager.Instance.GoToNpcPos(Village, wenna, null, 0);
            game.StepUntil(() => UIManager.Instance.GetWindow(NpcHelper.WindowName) is not null, "is greeted");
            game.Step(1.5f);
            var way = (other.Position - game.Player.Position) with { Y = 0 };
            // Near 0 degrees he would hide her, and near 180 she would hide him. A view from the
            // side, between 25 and 130, shows both.
            Assert.InRange(Vectors.Angle(Game.Instance.MainCamera!.Transform.Forward with { Y = 0 }, way), 25, 130);
            // The window must be closed, or the second round would find it open before she has
            // greeted him.
            UIManager.Instance.CloseSysWindow(NpcHelper.WindowName);
        }
    }

    [Fact]
    public void On_a_walk_behind_the_houses_the_camera_keeps_its_distance_and_they_fade()
    {
        using var game = WorldGame.Enter();
        var (camera, eye) = (Camera3DControl.Instance!, Game.Instance.MainCamera!.Transform);
        var houses = WorldGame.Shown<FadingCover>().Where(cover => cover.IsWall).Select(cover => cover.GetComponent<Renderer>()!).ToList();
        // Starts at the largest value, so the first sample replaces it.
        var (nearest, hasFaded) = (float.MaxValue, false);
        foreach (var goal in new[] { "Yard", "Luma", "ByTheCat" })
        {
            TargetPathManager.Instance.GoToConstPosition(SceneObject.Find($"Solids/Spots/{goal}")!.Transform.Position);
            // Gives him time to set off; a player who is not walking yet would count as arrived.
            game.Step(0.5f);
            game.StepUntil(Arrives, "arrives");
        }

        Assert.InRange(nearest, 9.9f, 10.1f);
        Assert.True(hasFaded);

        // Besides answering whether he has arrived, it takes a sample whenever the wait asks: the
        // smallest distance so far, and whether a wall was fully faded at some moment.
        bool Arrives()
        {
            nearest = Math.Min(nearest, Vector3.Distance(eye.Position, camera.GetTargetPosWithOffset()));
            hasFaded |= houses.Exists(house => house.Properties.GetFloat(ShaderProperty.Id("_Faded")) == 1);
            return !game.Player.IsWalking();
        }
    }

    [Fact]
    public void Smoke_and_sails_fade_with_the_house_that_hides_the_player()
    {
        using var game = WorldGame.Enter();
        foreach (var name in new[] { "MarosHouse/Smoke", "Teahouse/Steam", "SmallKiln/Smoke", "Mill/Sails" })
        {
            var part = SceneObject.Find($"Solids/Spots/{name}")!;
            var house = part.Transform.Parent!.Position;
            // Five units further along Z than the house, which puts the house between the player
            // and the camera.
            game.OnServer((master, player) => master.Put(player, Village, new Vector2(house.X, house.Z + 5)));
            game.Step(2);
            var renderer = part.GetComponentInChildren<Renderer>()!;
            // The material has to know the property as well; a value set on the renderer alone
            // would change nothing visible. The name tells which part failed.
            Assert.True(renderer.SharedMaterial!.HasProperty("_Faded") && renderer.Properties.GetFloat(ShaderProperty.Id("_Faded")) == 1, name);
        }
    }

    [Fact]
    public void A_tap_on_a_house_leads_to_its_front()
    {
        using var game = WorldGame.Enter();
        game.OnServer((master, player) => master.Put(player, Village, new Vector2(-12, -9)));
        game.Step(2);
        var house = SceneObject.Find("Solids/Spots/MarosHouse")!.Transform.Position;
        // A point two units up and towards negative Z, which is the front of the house.
        game.Click(house + new Vector3(0, 2, -2.5f));
        game.StepUntil(() => Places.FlatDistance(game.Player.Position, house) < 5, "comes to the house");
        game.Step(2);
        // He must stop 3 to 5 units before the middle of the house, and not inside or behind it.
        Assert.InRange(game.Player.Position.Z, house.Z - 5, house.Z - 3);
    }

    [Fact]
    public void Nothing_grows_through_the_floors_of_boats()
    {
        // The inside of a boat in its own coordinates: 0.8 units wide, 2.4 long, and counted from
        // just above the floor.
        const float HalfWidth = 0.4f, HalfLength = 1.2f, Floor = 0.15f;
        using var game = WorldGame.Enter();
        // Trailing digits, underscores and hyphens are cut off, so Boat_2 and Boat-3 fall under
        // the same key.
        var things = WorldGame.Shown<MeshHolder>().ToLookup(thing => thing.SceneObject.Name.TrimEnd([.. "0123456789_-"]));
        var growth = things["Growth"].SelectMany(patch => patch.Mesh!.Positions).ToList();
        // Without growth or boats the check below would pass without testing anything, so both are
        // made sure of first.
        Assert.NotEmpty(growth);
        Assert.Equal(3, things["Boat"].Count());
        // The mesh positions are taken as world places and brought into the space of each boat, so
        // a turned boat is tested along its own sides.
        Assert.All(things["Boat"], boat => Assert.DoesNotContain(growth, place =>
            boat.Transform.PointToLocal(place) is { Y: > Floor, X: > -HalfWidth and < HalfWidth, Z: > -HalfLength and < HalfLength }));
    }

    [Fact]
    public void Statues_are_all_of_stone_stand_at_the_origin_without_a_tag_and_bring_no_markup()
    {
        using var game = WorldGame.Enter();
        const uint tallStrawHat = 12011, kite = 3001;
        var role = new PkgPlayerBrief
        {
            rid = 2,
            gender = 1,
            name = "<size=90>Eve"u8.ToArray(),
            guild = new() { guild_name = "b"u8.ToArray() },
            shows = { tallStrawHat, kite },
        };
        game.Receive(new S2CWorshipHumanInfo
        {
            humans = { new() { rank = 0, player = role }, new() { rank = 2, player = role }, new() { rank = 4, player = role } },
        });
        game.GoTo(Village, FirstPlinth);
        game.StepUntil(() => game.Sees("‹size=90›Eve"), "shows the name");
        game.Step(2);
        game.Shot("statues");

        // Ranks 0 and 4 have no place of their own and end up at the origin, while rank 2 stands
        // elsewhere.
        Assert.Equal([0u, 4], Statues.Values.Where(statue => Places.FlatDistance(statue.Position, Vector3.Zero) < 0.1f)
            .Select(statue => statue.Rank).Order().ToArray());
        Assert.False(game.Sees("<b>"));

        var figure = Statues.Values.First().GetModelParent()!.Transform;
        foreach (var worn in new[] { "TallStrawHat(Clone)", "Kite(Clone)" })
            Assert.Equal("Hearth/Stone", CommonTool.FindChildInHierarchy(figure, worn)?.GetComponentInChildren<Renderer>()?.SharedMaterial?.Shader?.Name);
    }

    [Fact]
    public void Two_players_part_and_meet_by_changing_lines()
    {
        using var game = WorldGame.Enter();
        using var other = new Companion(game);
        Assert.InRange(Places.FlatDistance(game.Player.Position, game.StepUntilShown(other.Client.Uuid).Position), 1, 4);

        game.Click("SmallMap");
        game.StepUntil(() => game.Read("MapLine1")?.Contains("Players: 2") == true, "sees how full the first line is", 5);
        game.Click("MapLine2");
        // Stepped through the companion, so that her client keeps running while the player changes
        // lines.
        other.StepUntil(() => SceneHelp.Instance.CurLine == 2 && game.IsInPlay, "plays on the second line");
        Assert.Null(ActorManager.Instance!.GetActor(other.Client.Uuid));

        game.Click("SmallMap");
        game.StepUntil(() => game.Read("MapLine1")?.Contains("in 5 s") == true, "sees its wait run down", 10);
        game.Shot("lines");
        game.Click("MapLine1");
        Assert.Equal(2u, SceneHelp.Instance.CurLine);
        game.StepUntil(() => game.Read("MapLine1")?.Contains("Players: 1") == true, "may change again", 10);
        game.Click("MapLine1");
        other.StepUntil(() => SceneHelp.Instance.CurLine == 1 && game.IsInPlay, "is back");
        game.StepUntilShown(other.Client.Uuid);
    }

    [Fact]
    public void The_small_map_marks_what_is_near_and_opens_the_map_that_leads_to_a_person()
    {
        using var game = WorldGame.Enter();
        game.Step(0.5f);
        var people = MiniMapHelp.GetInstanceAllNpc(Village);
        var maro = people[0];
        // The vector on the screen from the player's arrow to the first person's mark.
        var way = game.ScreenPointOf(game.Find("SmallMap/Mark1")!) - game.ScreenPointOf(game.Find("SmallMap/Heading")!);
        var truly = maro.Position - game.Player.Position;
        // The small map shows 64 units on 148 pixels, so 16 units become 37. The product is formed
        // before the division; 148 / 64 on its own would be cut to 2.
        Assert.InRange(Vector2.Distance(way, new Vector2(truly.X, truly.Z) * 148 / 64), 0, 2);
        // Marks are numbered from 1 in the order of the list, hence the + 1. This person is too
        // far away to have one.
        Assert.Null(game.Find($"SmallMap/Mark{people.FindIndex(person => person.Name.Contains("Mouth")) + 1}"));

        game.Click("SmallMap");
        game.StepUntil(() => game.Sees("Clodling"), "lists the beasts");
        game.Step(0.5f);
        game.Shot("map");
        Assert.DoesNotContain(game.Find("UIMapWindow")!.GetComponentsInChildren<Label>(), label => label.Text.Contains("Practice Pot"));

        // The picture shows 200 units of the world on 552 pixels, with the origin in its middle.
        var open = game.Free(8);
        game.Click(game.ScreenPointOf(game.Find("UIMapWindow/Ground")!) + new Vector2(open.X, open.Z) * 552 / 200);
        game.StepUntil(() => Places.FlatDistance(game.Player.Position, open) < 1.5f, "walks to the tapped ground");

        game.Click("SmallMap");
        game.Click("WorldMapButton");
        game.Click("UIWorldMapWindow/CloseButton");
        game.Step(1);
        // The map may or may not still be open after the world map has closed, so it is opened
        // only if it is missing.
        if (game.Find("UIMapWindow") is null)
            game.Click("SmallMap");
        game.StepUntil(() => game.Read("UIMapWindow/Entry1") == maro.Name, "lists Maro first");
        game.Click("UIMapWindow/Entry1");
        game.StepUntil(() => Places.FlatDistance(game.Player.Position, maro.Position) < 4, "walks to Maro");
    }

    [Fact]
    public void Maps_leave_out_whom_the_story_has_sent_away()
    {
        const uint Shardlands = 1003, Bridge = 301, HoundThatWaits = 111;
        // The task is reached but not yet accepted, so the ram still stands there; accepting it
        // below sends him away.
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, HoundThatWaits) });
        game.GoTo(Shardlands, Bridge);
        game.Step(0.5f);
        // Kept from the start, because the list no longer offers the ram's place once he has gone.
        var ram = MiniMapHelp.GetInstanceAllNpc(Shardlands).Single(thing => thing.Name == "Rocking Ram").Position;
        Assert.True(IsMarked());

        game.OnServer((master, player) => master.SkipToTask(player, HoundThatWaits, accept: true));
        game.StepUntil(() => !IsMarked(), "sees the ram gone", within: 1);
        game.Click("SmallMap");
        game.StepUntil(() => game.Sees("The Hound"), "reads the map");
        Assert.False(game.Sees("Bridge Plank") || game.Sees("Rocking Ram"));

        // Looks for a mark within one pixel of the ram's place, by the same scale of 148 pixels to
        // 64 units.
        bool IsMarked() => game.Find("SmallMap/Points")!.GetComponentsInChildren<Image>()
            .Any(mark => Vector2.Distance(mark.Transform.Rect!.AnchoredPosition, new Vector2(ram.X, ram.Z) * 148 / 64) < 1);
    }
}
