using System.Diagnostics;
using Kiln.Harness;
using Net;
using zr.ui.wui;

namespace Kiln.Bench;

/// <summary>Measures reopening a full bag. Nothing is drawn.</summary>
internal sealed class WindowsBagBench : BenchGroup
{
    private const string Bag = "UIBagWindow";
    private const int Slots = 200;

    /// <summary>Enough for the compiler to be done with all that they run, even if others use the same core.</summary>
    private const int Rounds = 300;

    private static readonly uint[] _goods = [1001, 3001, 3002, 3003, 3007, 2005, 4110, 4221, 4232, 4243];

    public override void Run()
    {
        using var game = WorldGame.Enter(new WorldOptions { WorldFolder = SampleWorld.Pack(), PictureFolder = null });
        var list = new S2CGoodsList { type = zr.GameConst.BAG_TYPE_NORMAL };
        for (var i = 0u; i < Slots; i++)
            list.goods.Add(new PkgGoodsInfo { oid = i + 1, type = list.type, gid = _goods[i % _goods.Length], num = 5 });
        game.Receive(list);
        UIManager.Instance.ShowWindow(Bag);
        game.StepUntil(() => game.Find($"Cell{Slots}/GoodsRawImage") is not null, "fills the bag");

        var best = Enumerable.Range(0, Rounds).Min(_ => Reopen(game));
        TimeAtMost(2, best, "ms", $"a bag of {Slots} filled slots opens again");
    }

    /// <summary>Milliseconds for the opening itself, without the frame that follows.</summary>
    private static double Reopen(WorldGame game)
    {
        UIManager.Instance.CloseWindow(Bag);
        game.Step();
        var start = Stopwatch.GetTimestamp();
        UIManager.Instance.ShowWindow(Bag);
        var time = Stopwatch.GetElapsedTime(start);
        if (game.Find($"Cell{Slots}/GoodsRawImage") is null)
            throw new InvalidOperationException("the bag did not open at once");
        game.Step();
        return time.TotalMilliseconds;
    }
}
