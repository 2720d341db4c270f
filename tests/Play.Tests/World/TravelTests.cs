/*
 * Takes a player between maps, lines and the login, and checks what has to be in place on arrival
 * and what must be gone after leaving. Each test enters a world of its own, asks for a change
 * through SceneHelp, the settings or a logout, and waits until the game reports the new state.
 * Changes to the role, such as its level or tokens, are made on the server, and the client needs a
 * step to learn of them. Several tests keep the old player object, because entering again makes a
 * new one.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
using Net;
using zr;
using zr.Dungeon;

namespace Kiln.Play.Tests.World;

/// <summary>The way into the world, from map to map and out again, and the settings that change a map on the spot.</summary>
public sealed class TravelTests
{
    private const uint TravelToken = 1005;

    private static readonly WorldOptions _traveller = new() { Prepare = (master, player) => master.SetLevel(player, 6) };

    [Fact]
    public void A_role_travels_through_all_maps_loses_the_link_on_the_way_and_comes_back_to_where_it_stood()
    {
        using var game = WorldGame.Enter(_traveller);
        Assert.True(SceneHelp.Instance.IsInBornInstance);
        Assert.InRange(Vector3.Distance(LevelObjectHelper.GetTagPositionsByType("born_pos")[0], game.Player.Position), 0, 0.5f);

        // The tour ends on the map where it began, so that map is entered by a jump as well.
        foreach (var (instance, scene) in new[] { (1002u, "Slipmere"), (1003u, "Shardlands_split"), (1001u, "PottersRest") })
        {
            SceneHelp.JumpToScene(instance);
            game.StepUntilInPlay(instance);
            Assert.Equal((scene, (int)instance), (SceneHelp.loadedLevelName, Tessel.DataManager.Instance.Data.BaseInfo.LevelId));

            var start = game.Player.Position;
            game.Press(KeyCode.W, 1);
            game.Step(1);
            game.Shot(scene);
            var (before, stood) = (game.Player, game.Player.Position);
            // The walk has to be longer than 2, so that coming back to the entrance could not pass
            // for coming back to this place, which allows 0.5.
            Assert.True(Vector3.Distance(start, stood) > 2, "does not walk in " + scene);

            game.CutLink();
            // The game may still count as in play just after the cut. Only a new player object
            // shows that the link was really made again.
            game.StepUntil(() => game.IsInPlay && game.Player != before, "is back in " + scene);
            Assert.Equal(instance, SceneHelp.Instance.CurSceneID);
            Assert.InRange(Vector3.Distance(stood, game.Player.Position), 0, 0.5f);
        }
    }

    [Fact]
    public void Travel_boots_need_a_token_a_level_and_a_place_that_can_be_reached()
    {
        using var game = WorldGame.Enter();
        var ferry = LevelObjectHelper.GetTagPosition(105);
        // Expects a jump to be refused at once and the reason to be shown within five seconds.
        void Refused(string tip, Vector3 place, uint instance, bool isFree)
        {
            Assert.False(SceneHelp.TravelBootsJump(place, instance, isFree, 0, false));
            game.StepUntil(() => game.Sees(tip), "reads " + tip, within: 5);
        }

        Refused("none of these left", ferry, 0, false);
        // A free jump needs no token, so the refusals for the level and for the path can be
        // reached while the player has none. Map 0 stands for the one he is on.
        Refused("before level 6", ferry, 1003, true);
        Refused("No path leads there", new Vector3(500, 0, 500), 0, true);

        game.OnServer((_, player) => game.Server.Get<Belongings>().Give(player, new Gift(TravelToken, 1)));
        game.Step();
        Assert.True(SceneHelp.TravelBootsJump(ferry, 0, false, 0, false));
        game.StepUntil(() => Vector3.Distance(ferry, game.Player.Position) < 0.5f, "stands at the ferry");

        // The place lies on another map, so that map's level file is read on the side to find it.
        // A new token is given because the first jump used one up.
        var frogs = LevelObjectHelper.GetTagPosition(202, LevelManager.Instance.LoadLevelFileTemporary(1002));
        game.OnServer((_, player) => game.Server.Get<Belongings>().Give(player, new Gift(TravelToken, 1)));
        game.Step();
        Assert.True(SceneHelp.TravelBootsJump(frogs, 1002, false, 0, false));
        game.StepUntilInPlay(1002);
        Assert.InRange(Vector3.Distance(frogs, game.Player.Position), 0, 0.5f);
    }

    [Fact]
    public void A_change_of_line_starts_a_wait_that_an_older_one_does_not_end()
    {
        using var game = WorldGame.Enter();
        var (scene, first) = (SceneHelp.Instance, game.Player);
        // Starts a wait as if it had begun six seconds ago. The change of line below starts a
        // newer one, which must still have 1 to 5 seconds left after the older has run out.
        scene.ProcessLineCD(Game.Instance.ServerTime - 6);

        SceneHelp.JumpToScene(1001, line: 2);
        game.StepUntil(() => game.IsInPlay && game.Player != first, "is on the other line");
        NetClient.BaseClient.Send(new C2SMapLineState { dungeon_id = 1001 });
        game.Step(5);
        Assert.Equal(2u, scene.CurLine);
        Assert.Equal([0u, 1, 0], scene.mLineInfos.Values.ToArray());
        Assert.InRange(scene.mDelyLineCdTime, 1, 5);

        game.Step(6);
        Assert.Equal(0, scene.mDelyLineCdTime);

        scene.ProcessLineCD(Game.Instance.ServerTime);
        game.LogOutAndIn();
        game.Step(10);
        Assert.Equal(0, scene.mDelyLineCdTime);
    }

    [Fact]
    public void The_settings_change_the_graphics_level_and_hide_beasts_without_leaving_the_map()
    {
        using var game = WorldGame.Enter();
        var player = game.Player;
        zr.ui.wui.UIManager.Instance.ShowSysWindow("UISettingMainWindow");

        game.Step(0.5f);
        game.Click("BeastsCheck");
        // The list counts from 0 and the graphics levels from 1, so the first choice is expected
        // to give level 1.
        game.Find("GraphicsChoice")!.GetComponent<Dropdown>()!.Value = 0;
        game.Step(1);

        Assert.Equal((1, 1, false),
            (new GlobalSettings().GraphicLevel, Application.Rendering.Quality.Level, ShieldManager.Instance.NomralMonsterVisible));
        // The same object shows that the map was not entered anew.
        Assert.Same(player, game.Player);
    }

    [Fact]
    public void The_loading_screen_covers_the_main_display_and_never_says_100_too_early()
    {
        using var game = WorldGame.Enter();
        var windows = zr.ui.wui.UIManager.Instance;

        SceneHelp.JumpToScene(1002);
        game.StepUntil(() => windows.LoadingBKIsShow, "sees the loading screen");
        // Rounding would make 100 of this value, and even storing it as a float would give exactly
        // 1. The text has to stay at 99 all the same.
        windows.UpdateLoadingBar(0.999999999);
        game.Shot("loading");

        Assert.True(game.Sees("99/100"));
        Assert.True(windows.LoadingWindow!.GetCanvas()!.SortingOrder > windows.GetLayerInfo(zr.ui.wui.UIType.Normal)!.layerMax);
    }

    [Fact]
    public void The_loading_screen_waits_for_the_figures_but_not_for_one_that_never_loads()
    {
        using var game = WorldGame.Enter();
        var (lake, village) = (1002u, 1001u);
        game.GoTo(lake);
        game.GoTo(village);
        // GoTo has just returned, so a figure that is still loading now would mean that the player
        // was let in too early.
        Assert.DoesNotContain(ActorManager.Instance!.ActorSet.Values, actor => actor is NpcPlayer { mAvatarCtrl.ModelIsLoading: true });

        SceneHelp.JumpToScene(lake);
        game.StepUntil(() => SceneHelp.Instance.CurSceneID == lake && Game.Instance.GetLocalPlayer() is { IsResLoaded: true }, "has a figure");
        // Set by hand after the figure has loaded, so no load is left that would clear it. A
        // second later the player must still be kept out, and then he has to be let in regardless.
        game.Player.mAvatarCtrl!.ModelIsLoading = true;
        game.Step(1);
        Assert.False(game.IsInPlay);
        game.StepUntilInPlay();
    }

    [Fact]
    public void A_level_that_is_loaded_from_the_bundles_has_the_nodes_of_its_form_in_the_tables()
    {
        using var game = WorldGame.Enter();
        var levels = LevelManager.Instance;
        // Reduces a level to the names and positions of its nodes, sorted by name, so that the two
        // forms may keep them in different order.
        static IEnumerable<(string, Vector3)> Nodes(Tessel.Data level) =>
            level.AllDatas.SelectMany(group => group.Data.Values).Select(node => (node.GenericName, node.Position)).OrderBy(node => node.GenericName);

        levels.LoadLevelFile(levels.Id2Path(1003), async: true);
        // The load runs in the background, so the level's id tells when the new data has taken the
        // place of the old.
        game.StepUntil(() => Tessel.DataManager.Instance.Data.BaseInfo.LevelId == 1003, "has the level");

        Assert.Equal(Nodes(levels.LoadLevelFileTemporary(1003)!), Nodes(Tessel.DataManager.Instance.Data));
    }

    [Fact]
    public void A_logout_leaves_nothing_of_the_map_behind()
    {
        using var game = WorldGame.Enter();

        Game.Instance.Relogin();
        game.StepUntil(() => game.IsAtLogin, "is at the login");
        game.Step(1);

        Assert.False(SceneHelp.Instance.IsPlayingInstance);
        // Actors may remain after the logout, but only of the type ClientModel.
        Assert.All(ActorManager.Instance!.ActorSet.Values, actor => Assert.IsType<ClientModel>(actor));
        Assert.Null(game.Find("UIMainmapWindow"));
    }
}
