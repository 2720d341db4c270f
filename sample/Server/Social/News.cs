/*
 * Builds messages that name a notice by its number and carry the values for it as UTF-8 bytes. The
 * public methods choose the number and the order of the values, and send nothing themselves: the
 * caller passes the result on.
 */
using System.Text;
using Net;

namespace Kiln.Sample.Server;

/// <summary>News for players: lines of <c>data_notice</c> with the values for their placeholders, in order.</summary>
public static class News
{
    private const uint Closing = 2, BossBeaten = 10, BossIsBack = 11, RareFind = 12, CleanWin = 13, TakenAlong = 14;

    public static S2CTalkNotice OfClosing(uint seconds) =>
        new() { notices = { new() { id = Closing, @params = { Encoding.UTF8.GetBytes($"{seconds}") } } } };

    public static S2CTalkEvtNotice OfBeatenBoss(Player victor, ActorRow boss) => Line(BossBeaten, NameOf(victor), boss.Name);

    public static S2CTalkEvtNotice OfBossIsBack(ActorRow boss) => Line(BossIsBack, boss.Name);

    public static S2CTalkEvtNotice OfRareFind(Player finder, string goods) => Line(RareFind, NameOf(finder), goods);

    /// <summary>
    /// Values are matched by position, and here the instance comes before the victor, whereas a
    /// beaten boss comes after him.
    /// </summary>
    public static S2CTalkEvtNotice OfCleanWin(Player victor, InstanceRow instance) => Line(CleanWin, instance.Name, NameOf(victor));

    public static S2CTalkEvtNotice OfBeingTakenAlong(Player leader, InstanceRow instance) => Line(TakenAlong, instance.Name, NameOf(leader));

    /// <summary>
    /// The brief holds the name as bytes, or null, which becomes an empty text; Line encodes it
    /// again.
    /// </summary>
    private static string NameOf(Player player) => Encoding.UTF8.GetString(player.Brief.name ?? []);

    private static S2CTalkEvtNotice Line(uint id, params IEnumerable<string> values)
    {
        var line = new S2CTalkEvtNotice { content_id = id };
        line.@params.AddRange(values.Select(Encoding.UTF8.GetBytes));
        return line;
    }
}
