/*
 * Disturbs the running server in three ways: replacing it, closing it after a warning, or throwing
 * the hero out. Each deed returns null if the hero is not in the world, and otherwise calls
 * Outage.Begin before it causes the disturbance. A restart also leaves a check behind, which runs
 * when the hero enters the new server and compares his belongings with those he had before.
 */
using Kiln.Harness;
using Kiln.Protocol;
using Kiln.Sample.Server;
using Net;

namespace Kiln.Chance.Deeds;

/// <summary>What the operator does to the server while people play.</summary>
internal sealed class Operator(Hands hands, params Friend[] friends) : ITopic
{
    private const int DeadPort = 1;

    private WorldGame Game => hands.Game;

    private bool IsHeroInWorld => Hands.Hero is not null && Game.ServerPlayer is { IsPresent: true, Map: not null };

    public Deed[] Deeds =>
    [
        new("restart", 3, RestartServer),
        new("closing", 2, CloseServer),
        new("kick", 1, Kick),
    ];

    /// <summary>The new server has all that the old one had.</summary>
    private string? RestartServer(Random chance)
    {
        if (!IsHeroInWorld || Outage.IsClosed(Game))
            return null;
        foreach (var friend in friends)
            friend.Go();
        // Both are read before the server is replaced, because afterwards ServerPlayer would no
        // longer show the old state.
        var (hero, held) = (Game.ServerPlayer.Uuid, Game.Lockstep.Ask(() => BelongingsOf(Game.ServerPlayer)));
        Outage.Begin(Game);
        // The dead port keeps the client out until the real port is set below, after the wait or
        // once an OKButton shows.
        zr.Game.Instance.ServerPort = DeadPort;
        // The client has read the web address once, at its start.
        KilnSettings.Current.Server.WebPort = new Uri(Game.Server.WebAddress).Port;
        Game.ReplaceServer();
        // This must follow ReplaceServer, so that the new server's Players get the handler. It
        // removes itself only when the hero enters, so a friend who comes first does not use it
        // up.
        Game.Server.Get<Players>().Entered += Compare;
        var away = chance.Pick(0, 3, 20);
        Game.StepFor(away, () => Game.FindFree("OKButton") is not null);
        zr.Game.Instance.ServerPort = Game.Server.MainPort;
        return $"for {away} s";

        void Compare(Sample.Server.Player role)
        {
            if (role.Uuid != hero)
                return;
            Game.Server.Get<Players>().Entered -= Compare;
            Fault.Unless(BelongingsOf(role) == held, "lost by a restart", $"{held} became {BelongingsOf(role)}");
        }
    }

    /// <summary>
    /// Goods and tasks are sorted, so a different order after loading is no loss. An example is
    /// "level 7; 1005x20 3124x1; 12:1".
    /// </summary>
    private static string BelongingsOf(Sample.Server.Player hero) =>
        $"level {hero.Level}; {string.Join(' ', hero.State<S2CGoodsList>().goods.Select(goods => $"{goods.gid}x{goods.num}").Order())}; "
            + string.Join(' ', Sample.Server.Tasks.HeldBy(hero).Select(task => $"{task.id}:{task.state}").Order());

    /// <summary>Everybody has to leave after a warning. Whoever then wants his peace finds the server open again.</summary>
    private string? CloseServer(Random chance)
    {
        if (!IsHeroInWorld || Outage.IsClosed(Game))
            return null;
        // Next leaves out its upper bound, so the warning is 1 to 14 seconds.
        var seconds = chance.Next(1, 15);
        hands.MayBeOut = true;
        Outage.Begin(Game);
        Game.OnServer((_, _) => Game.Server.Get<ClosingTime>().Announce((uint)seconds));
        Game.StepFor(seconds + 1, () => Outage.IsClosed(Game));
        return $"after {seconds} s";
    }

    private string? Kick(Random chance)
    {
        if (!IsHeroInWorld)
            return null;
        Outage.Begin(Game);
        Game.OnServer((_, hero) => Game.Server.Get<Players>().Leave(hero));
        return "";
    }
}
