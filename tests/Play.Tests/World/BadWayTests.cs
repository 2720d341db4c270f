/*
 * Breaks the way to a map at different points and checks where the player ends. The tests damage
 * files, remove data, silence the client, cut links or let the server turn the player away. Where
 * a map cannot be entered, EndsAtLogin waits for the login and checks the logged reason; where a
 * switch is merely disturbed, AssertStandsIn checks the scene and the player. Most faults are set
 * in a running game, but LinkWorldWithout must prepare a damaged world before WorldGame.Enter
 * opens it.
 */
using System.Text;
using Hearth;
using Kiln.Harness;
using Net;
using zr;
using zr.ui.wui;

namespace Kiln.Play.Tests.World;

/// <summary>Whatever goes wrong on the way to a map, the player ends on a map or at the login.</summary>
public sealed class BadWayTests : IDisposable
{
    private const string Scene = "Assets/Res/L_Map/Scenes/Slipmere.scn";
    private const string Mesh = "Assets/Res/NavMesh/1002.txt";

    private readonly string _world = Directory.CreateTempSubdirectory("kiln-damaged-").FullName;

    public void Dispose() => Directory.Delete(_world, recursive: true);

    /// <summary>
    /// With false the bundle is missing, with true its first half remains. Both must give the same
    /// reason for the scene.
    /// </summary>
    [Theory]
    [InlineData(Scene, false, "its scene cannot be loaded")]
    [InlineData(Scene, true, "its scene cannot be loaded")]
    [InlineData(Mesh, true, "its navigation mesh cannot be loaded")]
    public void A_missing_or_damaged_file_ends_at_the_login(string asset, bool isThere, string reason)
    {
        LinkWorldWithout(asset, isThere);
        using var game = WorldGame.Enter(new() { WorldFolder = _world });

        SceneHelp.JumpToScene(1002);

        EndsAtLogin(game, "instance 1002: " + reason);
    }

    [Fact]
    public void An_instance_with_missing_data_ends_at_the_login()
    {
        using var game = WorldGame.Enter();
        // Each refusal needs its own gap in the data: 1002 gets a stage 9 whose level file cannot
        // be read, 1003 keeps its instance but loses its map, and 77 is unknown without any
        // change.
        DBInstance.Instance!.GetInstanceInfo(1002)!.mStages = [9];
        DBManager.Instance.GetDB<DBMap>()!.MapList.Remove(1003);

        (uint, string)[] refusals =
            [(77u, "it is not known"), (1002u, "its level file cannot be read"), (1003u, "its map 1003 is not known")];
        foreach (var (instance, reason) in refusals)
        {
            // The server sends only the order to jump and does not put the player elsewhere, so
            // the next login leads back to 1001.
            game.OnServer((_, player) => player.Send(new S2CNwarJump { dungeon_id = instance }));
            EndsAtLogin(game, $"instance {instance}: {reason}");
            game.LogIn();
            game.EnterWorld();
            game.StepUntilInPlay(1001);
        }
    }

    [Fact]
    public void The_client_gives_up_on_a_server_that_never_lets_play_begin()
    {
        using var game = WorldGame.Enter();
        // Replaces the script function with an empty one, so whatever the client would tell the
        // server through it is never sent.
        LuaScriptMgr.Instance.DoString("require('System.Server').SendToMap = function() end", "test");

        SceneHelp.JumpToScene(1002);
        game.Step(20);
        // The computer sleeps for a while.
        game.Pace = 50;
        // A single step of 50 seconds stands for the sleep. The loading screen must still be up 5
        // seconds later, so this one long step must not use up the client's patience.
        game.Step();
        game.Pace = WorldGame.Frame;
        game.Step(5);

        Assert.True(UIManager.Instance.LoadingBKIsShow);
        EndsAtLogin(game, "instance 1002: play does not begin");
    }

    [Fact]
    public void A_second_switch_or_a_lost_link_at_any_moment_of_loading_ends_on_a_map()
    {
        using var game = WorldGame.Enter();
        var frames = 0;
        game.OnServer((master, player) => master.Put(player, 1002));
        // Counts the checks until arrival. The player may still count as in play on the old map at
        // first, so the first two checks are not taken as an arrival.
        game.StepUntil(() => ++frames > 2 && game.IsInPlay, "arrives");

        // Disturbs the loading one frame later on each pass. If arrival took 40 checks, the
        // moments run from 1 to 39 frames.
        for (var moment = 1; moment < frames; moment++)
        {
            game.OnServer((master, player) => master.Put(player, 1001));
            game.Step(moment * WorldGame.Frame);
            game.GoTo(1002);
            AssertStandsIn(game, "Slipmere");

            game.OnServer((master, player) => master.Put(player, 1003));
            game.Step(moment * WorldGame.Frame);
            game.CutLink();
            // Gives the client time to notice the cut; otherwise the next wait could end at once
            // on the state before it.
            game.Step(1);
            game.StepUntil(() => game.IsInPlay && !NetReconnect.Instance.IsReconnect, "is back");
            // The server had put the player on 1003 before the cut, so he must come back there and
            // not on the map he left.
            AssertStandsIn(game, "Shardlands_split");
        }
    }

    [Fact]
    public void A_link_that_stays_lost_while_a_map_loads_can_be_given_up_over_the_loading_screen()
    {
        using var game = WorldGame.Enter();
        game.OnServer((master, player) => master.Put(player, 1002));
        game.Step();
        // With no network in reach the client cannot reconnect, so the window with the cancel
        // button stays.
        Application.Device.Reachability = Reachability.None;
        game.CutLink();
        game.Step(2);
        game.Shot("lost");

        game.Click("UIAutoConnectWindow/CancelButton");

        game.StepUntil(() => game.IsAtLogin && !UIManager.Instance.LoadingBKIsShow, "is at the login");
    }

    [Fact]
    public void A_player_sent_away_while_the_maps_server_is_gone_reads_why_once()
    {
        const string why = "logged in to your account on another device";
        using var game = WorldGame.Enter();
        game.ExpectErrors("Disconnect to");
        // Ends only the link to the map's server. Main stays open, because it has to carry the
        // reason afterwards.
        game.OnServer((_, player) => player.Cross!.Finish());
        game.StepUntil(() => NetReconnect.Instance.IsReconnect, "misses the map's server");
        game.OnServer((_, player) =>
        {
            // The error must go out before the link is finished, or the client would see a plain
            // loss and try to reconnect.
            player.SendError(ErrorCode.ERR_ACCOUNT_LOGIN_AGAIN);
            player.Main!.Finish();
        });
        game.StepUntil(() => game.Sees(why), "reads why", within: 5);
        Assert.False(NetReconnect.Instance.IsReconnect);

        // An unanswered notice is forgotten at the next login.
        game.LogOutAndIn();
        game.CutLink();
        game.StepUntil(() => NetReconnect.Instance.IsReconnect, "looks for the lost line");
        game.StepUntil(() => game.IsInPlay && !NetReconnect.Instance.IsReconnect, "is back");
        Assert.False(game.Sees(why));
    }

    [Fact]
    public void A_player_who_returns_to_a_full_server_gets_in_once_there_is_room()
    {
        using var game = WorldGame.Enter();
        game.CutLink();
        game.StepUntil(() => NetReconnect.Instance.IsReconnect, "loses its link");
        // The server can refuse the player only over a new main link, so the test waits until he
        // has one.
        game.StepUntil(() => game.ServerPlayer.Main is not null, "asks to return");
        game.OnServer((_, player) =>
        {
            player.SendError(ErrorCode.ERR_QUEUE_MAX);
            player.Main!.Finish();
        });
        game.StepUntil(() => Game.Instance.QueueMax && !Game.Instance.Connected, "is turned away");
        game.StepUntil(() => Game.Instance.Connected && !NetReconnect.Instance.IsReconnect, "is back");
    }

    private static void AssertStandsIn(WorldGame game, string scene)
    {
        game.Step(0.5f);
        Assert.Equal(scene, SceneHelp.loadedLevelName);
        // Being in play is not enough: a disturbed load could leave the player off the walkable
        // ground or, as the next line checks, leave a second local player behind.
        Assert.True(game.IsInPlay && InstanceHelper.CanWalkTo(game.Player.Position));
        Assert.Single(ActorManager.Instance!.ActorSet.Values.OfType<LocalPlayer>());
    }

    private static void EndsAtLogin(WorldGame game, string logged)
    {
        // Errors are allowed before the game steps on, since the refusal itself logs the one that
        // is checked below.
        game.ExpectErrors("");
        game.StepUntil(() => game.IsAtLogin && game.Sees("could not be opened"), "is told at the login");
        Assert.Contains(game.Errors, error => error.Contains("Cannot enter " + logged));
        Assert.False(UIManager.Instance.LoadingBKIsShow);
    }

    /// <summary>Links the packed world, with one bundle missing or cut in half.</summary>
    private void LinkWorldWithout(string asset, bool keepsHalf)
    {
        // Only this folder is a real one; its files and everything beside it are links, so one
        // bundle can be replaced without copying the world.
        var bundles = Directory.CreateDirectory(Path.Join(_world, "bundles")).FullName;
        foreach (var entry in Directory.GetFileSystemEntries(PackedWorld.Folder).Where(entry => Path.GetFileName(entry) != "bundles"))
            File.CreateSymbolicLink(Path.Join(_world, Path.GetFileName(entry)), entry);
        foreach (var file in Directory.GetFiles(Path.Join(PackedWorld.Folder, "bundles")))
            File.CreateSymbolicLink(Path.Join(bundles, Path.GetFileName(file)), file);

        // A bundle's file name is the MD5 of its asset path in UTF-8.
        var damaged = Path.Join(bundles, CommonTool.GetMD5(Encoding.UTF8.GetBytes(asset)) + ".pak");
        var bytes = File.ReadAllBytes(damaged);
        // Removes the link and not its target. Writing without this step would go through the link
        // and cut the packed world's own file in half.
        File.Delete(damaged);
        if (keepsHalf)
            File.WriteAllBytes(damaged, bytes[..(bytes.Length / 2)]);
    }
}
