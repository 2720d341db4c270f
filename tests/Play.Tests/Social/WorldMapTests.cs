/*
 * Opens the world map and checks it against server messages, requirements in the client's instance
 * data and real clicks and drags. The long test is one chain: the map stays open while marks,
 * refusals and scrolling are checked, then a raised level removes a lock and a click travels to
 * the lake, where the map is opened anew. The helpers wait for the window and compare places on
 * the sheet.
 */
using System.Numerics;
using Kiln.Harness;
using Net;
using zr;

namespace Kiln.Play.Tests.Social;

/// <summary>The world map under a real pointer.</summary>
public sealed class WorldMapTests
{
    private const uint WorldMap = 136, Village = 1001, Slipmere = 1002, Kiln = 2001, LaterTask = 110;

    [Fact]
    public void The_map_shows_who_is_where_and_takes_the_player_to_what_is_open()
    {
        using var game = WorldGame.Enter();
        Open(game);
        var own = game.ServerPlayer.Uuid;
        var team = new PkgTeamInfo
        {
            team_id = 1,
            members = { Member(own, Slipmere), Member(own + 1, Village), Member(own + 2, Slipmere), Member(own + 3, Kiln) },
        };
        game.Receive(new S2CTeamInfo { team_info = team });
        // The same message again must not add a second mark.
        game.Receive(new S2CTeamInfo { team_info = team });
        var mark = Assert.Single(WorldGame.Shown<PoolObject>(), copy => copy.poolName == "TeamPoint");
        AssertNear(PlaceOf(game, "Slipmere") + new Vector3(60, 15, 0), mark.Transform.LocalPosition);
        AssertNear(PlaceOf(game, "PottersRest") + new Vector3(60, -45, 0), PlaceOf(game, "MapTexture/LocalPlayer"));

        game.Click("Shardlands/BgImage");
        game.Shot("world-map");
        Assert.Equal("<color=#ff0000>Opens at Level 6</color>", game.Read("NotEnterTips/Content"));
        game.Click("NotEnterRoot");
        Assert.Null(game.Find("NotEnterTips"));
        var lake = DBInstance.Instance!.GetInstanceInfo(Slipmere)!;
        lake.mNeedTaskId = LaterTask;
        game.Click("Slipmere/BgImage");
        game.Shot("world-map-task");
        // The level is met and stays plain; the unmet task alone is red.
        Assert.Matches("^Opens at Level 1\n<color=#ff0000>Finish the story .*</color>$", game.Read("NotEnterTips/Content"));
        // The task must be cleared again, since the later click on Slipmere is expected to take
        // the player there.
        lake.mNeedTaskId = 0;
        game.Click("NotEnterRoot");
        game.Click("PottersRest/BgImage");
        game.StepUntil(() => game.Sees("is where you are"), "stays");

        var sheet = game.Find("MapTexture")!.Transform.Rect!;
        var home = sheet.AnchoredPosition;
        game.Drag(new Vector2(700, 560), new Vector2(500, 600));
        game.Step(1);
        Assert.True(Vector2.Distance(home, sheet.AnchoredPosition) > 50);
        game.Click("Compass");
        game.Step(1);
        Assert.Equal(home, sheet.AnchoredPosition);

        Assert.NotNull(game.Find("Shardlands/Lock"));
        // Level 6 is what the refusal above asked for, so the lock has to vanish while the map is
        // still open.
        game.OnServer((master, player) => master.SetLevel(player, 6));
        game.StepUntil(() => game.Find("Shardlands/Lock") is null, "opens the Shardlands");
        game.Click("Slipmere/BgImage");
        game.StepUntil(() => SceneHelp.Instance.CurSceneID == Slipmere && game.ServerPlayer.IsPresent, "arrives at the lake");
        game.Step(2);
        Open(game);
        game.Shot("world-map-lake");
        AssertNear(PlaceOf(game, "Slipmere") + new Vector3(60, -45, 0), PlaceOf(game, "MapTexture/LocalPlayer"));
    }

    private static void Open(WorldGame game)
    {
        RouterManager.Instance.GenericGoToSysWindow(WorldMap);
        game.StepUntil(() => game.Find("MapTexture") is not null, "opens the map");
        game.Step(0.5f);
    }

    /// <summary>
    /// Allows half a unit of difference on the sheet.
    /// </summary>
    private static void AssertNear(Vector3 expected, Vector3 actual) => Assert.InRange(Vector3.Distance(expected, actual), 0, 0.5f);

    private static Vector3 PlaceOf(WorldGame game, string path) => game.Find(path)!.Transform.LocalPosition;

    private static PkgTeamMember Member(uint uuid, uint map) => new() { dungeon_id = map, brief = new PkgPlayerBrief { uuid = uuid } };
}
