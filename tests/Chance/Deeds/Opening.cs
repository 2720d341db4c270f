using System.Numerics;
using Kiln.Harness;
using Kiln.Sample.Server;
using zr;

namespace Kiln.Chance.Deeds;

/// <summary>Where a sequence begins; the server's game master prepares it.</summary>
internal sealed class Opening(Kind kind, WorldGame game)
{
    private const uint Village = 1001, Lake = 1002, Shardlands = 1003, Kiln = 2001, LastTask = 115, TravelToken = 1005;

    private string Begin(Random chance)
    {
        GiveMeans(chance);
        // Tasks lead on from where the hero is.
        if (kind == Kind.Acting && !SceneHelp.Instance.IsInInstance && !chance.OneIn(6))
            return chance.OneIn(5) ? GoToNextTask(chance) : "here";

        var map = chance.Next(20) switch { < 5 => Village, < 9 => Lake, < 17 => Shardlands, _ => Kiln };
        game.GoTo(map);
        if (chance.Next(3) > 0)
            PutBySpot(map, chance);
        game.Step(1);
        return $"{map}";
    }

    public Deed Deed => new(Repertoire.Opening, 0, Begin);

    private string GoToNextTask(Random chance)
    {
        var accepts = chance.OneIn(2);
        game.OnServer((master, hero) => master.SkipToTask(hero, Math.Min(LastTask, Sample.Server.Tasks.HeldBy(hero)[0].id + 1), accepts));
        return "the next task";
    }

    /// <summary>A mount, and tokens to travel with.</summary>
    private void GiveMeans(Random chance) => game.OnServer((_, hero) =>
    {
        var goods = game.Server.Get<Belongings>();
        game.Server.Get<Mounts>().Give(hero, (uint)chance.Next(1, 3));
        if (goods.Count(hero, TravelToken) < 20)
            goods.Give(hero, new Gift(TravelToken, 20));
    });

    /// <summary>Puts the hero near something that the map has, where most goes wrong.</summary>
    private void PutBySpot(uint map, Random chance) => game.OnServer((master, hero) =>
    {
        var spot = chance.Pick(hero.Map!.Stage.Nodes).Position + new Vector2(chance.Next(-4, 5), chance.Next(-4, 5));
        if (hero.Map.Grid.FreeNear(spot, 4) is { } free)
            master.Put(hero, map, free);
    });
}
