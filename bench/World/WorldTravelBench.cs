using System.Diagnostics;
using Hearth;
using Kiln.Harness;
using Net;
using zr;

namespace Kiln.Bench;

/// <summary>Measures how quickly a role enters the world, and checks that travelling leaves nothing behind.</summary>
internal sealed class WorldTravelBench : BenchGroup
{
    private const int EarlyChanges = 5;
    private const int AllChanges = 50;

    private static readonly uint[] _round = [1001, 1002, 1003];

    public override void Run()
    {
        var options = new WorldOptions { WorldFolder = SampleWorld.Pack(), PictureFolder = null };
        TimeAtMost(1, SecondsToEnter(options), "s", "from the enter-game answer to a role that can walk, not drawn, the server's share included");

        // Memory settles once, within a minute of the login; that must not fall between the two counts.
        using var game = WorldGame.Enter(options);
        game.Step(60);
        // Both journeys end on the same map, so that the counts can be compared.
        var early = Travel(game, 1, EarlyChanges);
        var late = Travel(game, EarlyChanges + 1, AllChanges);
        const string workload = "more after 50 changes of map than after 5";
        AtMost(0, late.Objects - early.Objects, "objects", workload);
        AtMost(0, late.Handlers - early.Handlers, "handlers", workload);
        AtMost(5, 100.0 * (late.Bytes - early.Bytes) / early.Bytes, "% memory", workload);
    }

    /// <summary>Seconds to enter the world for the first time in a process, as a player does.</summary>
    private static double SecondsToEnter(WorldOptions options)
    {
        using var game = WorldGame.Start(options);
        var watch = new Stopwatch();
        game.CreateRole();
        Game.Instance.On<S2CEnterGame>(_ => watch.Start());
        game.EnterWorld();
        game.StepUntilInPlay();
        return watch.Elapsed.TotalSeconds;
    }

    /// <summary>Travels, then counts what is left. The map's beasts are removed first, since they wander in and out of view.</summary>
    private static (int Objects, int Handlers, long Bytes) Travel(WorldGame game, int first, int last)
    {
        for (var change = first; change <= last; change++)
            game.GoTo(_round[change % _round.Length]);
        game.OnServer((_, player) => Sample.Server.GameMaster.Empty(player.Map!));

        // Pools release idle models at random, which may take some minutes.
        game.Step(240);

        var handlers = ClientEventMgr.Instance.HandlerCount + Game.Instance.HandlerCount;
        LuaScriptMgr.Instance.Lua!.CollectGarbage();
        return (CountObjects(), handlers, GC.GetTotalMemory(forceFullCollection: true));
    }

    private static int CountObjects() =>
        Application.Scenes.All.ToArray().SelectMany(scene => scene.Roots).Sum(root => root.GetComponentsInChildren<Transform>(includeInactive: true).Length);
}
