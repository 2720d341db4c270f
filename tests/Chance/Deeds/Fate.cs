/*
 * Most deeds change the server's state through hands.OnMap, which hands over the game master and
 * the hero and gives null when the deed cannot take place. The client then has to cope with what
 * the server tells it. Cut works differently: it ends one of the player's sessions, after
 * announcing the outage.
 */
using System.Numerics;
using Kiln.Harness;
using Kiln.Sample.Server;

namespace Kiln.Chance.Deeds;

/// <summary>What happens to a player without his doing: beasts, blows, gifts, a lost line, a leader who takes him along.</summary>
internal sealed class Fate(Hands hands) : ITopic
{
    /// <summary>
    /// Boss is a kind of beast for Spawn, Clay the goods that fill the bag.
    /// </summary>
    private const uint Boss = 2101, Clay = 3001;

    private static readonly uint[] _maps = [1001, 1002, 1003, 2001];

    private WorldGame Game => hands.Game;

    public Deed[] Deeds =>
    [
        new("beasts", 4, BringBeasts),
        new("boss", 1, chance => Spawn(chance, Boss, 1)),
        new("victory", 5, BeatNearest),
        new("fall", 4, Fall),
        new("taken", 4, TakeAlong),
        new("goods", 3, GiveGoods),
        new("letters", 2, SendLetters),
        new("full", 1, FillBag),
        new("growth", 1, _ => hands.OnMap((master, hero) => master.SetLevel(hero, hero.Level + 1))),
        new("cut", 3, _ => Cut(hero => hero.Main)),
        new("cut-map", 2, _ => Cut(hero => hero.Cross)),
    ];

    private string? BringBeasts(Random chance)
    {
        var kinds = Game.Server.Get<TableFile>().Rows("rule_beast");
        return Spawn(chance, chance.Pick(kinds).Id("id"), chance.Next(1, 4));
    }

    private string? Spawn(Random chance, uint kind, int count)
    {
        // The text names the number asked for, even if some beasts found no free place.
        var done = hands.OnMap((master, hero) =>
        {
            for (var i = 0; i < count; i++)
            {
                var place = hero.Position + new Vector2(chance.Next(-9, 10), chance.Next(-9, 10));
                // Spawn takes an offset from the hero: with him at (100, 50) and a free place at
                // (104, 47), it gets 4 and -3. Without a free place the beast is left out.
                if (hero.Map!.Grid.FreeNear(place, 4) is { } free)
                    master.Spawn(hero, kind, free.X - hero.Position.X, free.Y - hero.Position.Y);
            }
        });
        return done is null ? null : $"{count} of {kind}";
    }

    /// <summary>Friends beat what is near, which opens the doors of the Kiln and counts for tasks.</summary>
    private string? BeatNearest(Random chance)
    {
        // Filled inside the call and read after it; it stays empty if the call does not run, which
        // gives null as well.
        Beast[] beaten = [];
        hands.OnMap((master, hero) =>
        {
            // Copied into an array first, since killing may change the map's units while they are
            // being walked through. One to five beasts nearer than 25 are taken.
            beaten = [.. hero.Map!.Units.OfType<Beast>().Where(beast => beast.IsAlive && beast.DistanceTo(hero) < 25).Take(chance.Next(1, 6))];
            foreach (var beast in beaten)
                master.Kill(beast, hero);
        });
        return beaten.Length == 0 ? null : $"over {beaten.Length}";
    }

    /// <summary>
    /// The blow comes from the first beast of the map or, where there is none, from the hero
    /// himself.
    /// </summary>
    private string? Fall(Random chance) => Game.IsInPlay && Hands.Hero?.IsDead() == false
        ? hands.OnMap((master, hero) => master.Kill(hero, hero.Map!.Units.OfType<Beast>().FirstOrDefault() ?? (Unit)hero)) : null;

    private string? TakeAlong(Random chance)
    {
        var map = chance.Pick(_maps);
        return hands.OnMap((master, hero) => master.Put(hero, map)) is null ? null : $"to {map}";
    }

    private string? GiveGoods(Random chance)
    {
        var gift = new Gift(AnyGoods(chance), chance.Next(1, 4));
        return hands.OnMap((_, hero) => Game.Server.Get<Belongings>().Give(hero, gift)) is null ? null : $"{gift.Count} of {gift.Goods}";
    }

    private string? SendLetters(Random chance) => hands.OnMap((_, hero) =>
    {
        // One to three letters, each with none to three gifts of 1 to 199 pieces.
        for (var letters = chance.Next(1, 4); letters > 0; letters--)
        {
            Gift[] gifts = [.. Enumerable.Range(0, chance.Next(4)).Select(_ => new Gift(AnyGoods(chance), chance.Next(1, 200)))];
            Game.Server.Get<Post>().Deliver(hero, "Osk", "Wet", "Mostly dry.", gifts);
        }
    });

    private string? FillBag(Random chance) => hands.OnMap((_, hero) =>
    {
        // Ends when Give returns false, so it relies on the bag having a limit.
        while (Game.Server.Get<Belongings>().Give(hero, new Gift(Clay, 99)))
            ;
    });

    private uint AnyGoods(Random chance) => chance.Pick(Game.Server.Get<TableFile>().Rows("data_goods")).Id("id");

    /// <summary>
    /// The line is chosen by a function because it is looked up twice: here to see that it is still
    /// open, and again on the server for the hero found there.
    /// </summary>
    private string? Cut(Func<Sample.Server.Player, Session?> line)
    {
        if (!Game.IsInPlay || Game.ServerPlayer is not { } player || line(player) is not { IsOver: false })
            return null;
        Outage.Begin(Game);
        Game.OnServer((_, hero) => line(hero)!.Finish());
        return "";
    }
}
