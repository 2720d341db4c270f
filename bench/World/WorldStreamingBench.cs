/*
 * Sends the player to and fro between two tags of one map, noting the time of each frame and the
 * parts that appear. Odd crossings lead to Court and even ones back to Start. Cross returns the
 * memory left after its last crossing, and Run compares the totals after 2 and after 10 crossings.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
using zr;

namespace Kiln.Bench;

/// <summary>Measures a run across a map that loads in parts: it must not stutter, and nothing may pile up.</summary>
internal sealed class WorldStreamingBench : BenchGroup
{
    private const uint Shardlands = 1003, Start = 300, Court = 305, PastTheBridge = 112;
    private const int EarlyCrossings = 2, AllCrossings = 10;

    /// <summary>
    /// Room for 20,000 frames is taken at once, so that up to that number the list does not grow
    /// between the two memory counts.
    /// </summary>
    private readonly List<double> _milliseconds = new(20_000);
    private readonly HashSet<int> _partsSeen = [];

    public override void Run()
    {
        using var game = WorldGame.Enter(new WorldOptions
        {
            WorldFolder = SampleWorld.Pack(),
            PictureFolder = null,
            Prepare = (master, player) => master.SkipToTask(player, PastTheBridge),
        });
        game.GoTo(Shardlands);
        game.OnServer((_, player) => GameMaster.Empty(player.Map!));
        game.Step(60);

        // Both calls must end on an even crossing. The player then stands at Start each time, and
        // the two totals are comparable.
        var early = Cross(game, 1, EarlyCrossings);
        var late = Cross(game, EarlyCrossings + 1, AllCrossings);
        _milliseconds.Sort();
        TimeAtMost(8, _milliseconds[_milliseconds.Count * 99 / 100], "ms",
            $"99 % of {_milliseconds.Count} frames, not drawn, across the Shardlands while {_partsSeen.Count} parts were made");
        AtMost(5, 100.0 * (late - early) / early, "% memory", $"more after {AllCrossings} crossings than after {EarlyCrossings}");
    }

    /// <returns>Bytes in use after the parts behind are released and their assets collected.</returns>
    private long Cross(WorldGame game, int first, int last)
    {
        for (var crossing = first; crossing <= last; crossing++)
        {
            var isOutward = crossing % 2 == 1;
            LookAlongZ(game, isOutward);
            var goal = zr.Dungeon.LevelObjectHelper.GetTagPosition(isOutward ? Court : Start);
            game.Player.MoveCtrl!.TryWalkToAlong(goal);
            // Measure returns false, so the wait goes on while each frame before the arrival is
            // recorded.
            game.StepUntil(() => Vector3.Distance(game.Player.Position, goal) < 2 || Measure(game), "gets across", within: 120);
        }

        // The order matters: the steps give time to drop parts, then Lua lets go of its garbage,
        // and only then can the full collection free what that garbage held.
        game.Step(150);
        LuaScriptMgr.Instance.Lua!.CollectGarbage();
        return GC.GetTotalMemory(forceFullCollection: true);
    }

    private bool Measure(WorldGame game)
    {
        _milliseconds.Add(game.LastFrame.TotalMilliseconds);
        _partsSeen.UnionWith(Application.Scenes.Active.Roots.Where(root => root.GetComponent<QuadtreeScenePart>() != null).Select(root => root.InstanceId));
        return false;
    }

    /// <summary>Turns the camera halfway round within a second, unless it looks the right way. Most parts load in these frames.</summary>
    private void LookAlongZ(WorldGame game, bool forward)
    {
        bool LooksRight() => Game.Instance.MainCamera!.Transform.Forward.Z > 0 == forward;
        if (LooksRight())
            return;
        DragQuarterTurn(game);
        DragQuarterTurn(game);
        game.StepUntil(LooksRight, "turns round", within: 1);
    }

    private void DragQuarterTurn(WorldGame game)
    {
        // The pointer moves 24 pixels a frame, from x = 504 in the first to 840 in the fifteenth.
        // It stays pressed until LetGo, and these frames are recorded too.
        const int Frames = 15, Pixels = 360;
        var start = new Vector2(480, 460);
        game.Drag(start, start, 0, letsGo: false);
        for (var frame = 1; frame <= Frames; frame++)
        {
            Application.Input.InjectPointer(start + new Vector2(Pixels * frame / Frames, 0));
            game.Step();
            Measure(game);
        }
        game.LetGo();
    }
}
