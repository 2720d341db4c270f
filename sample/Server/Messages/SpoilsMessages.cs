/*
 * Answers the two requests for boss lists and hands pick-ups, chips and worship to the classes
 * that decide on them. All handlers are registered with On, so none returns an error code to the
 * router. Nothing is sent after a login, because SendAll is not overridden.
 */
using Net;

namespace Kiln.Sample.Server;

/// <summary>Modules 14, 15 and 23: bosses, picking up drops and chips, and the worship of statues.</summary>
public sealed class SpoilsMessages(Bosses bosses, Drops drops, Chips chips) : MessageModule
{
    public override int Number => 23;

    public override void Register(MessageRouter router)
    {
        router.On<C2SBossInfoAll>((player, _) =>
        {
            var all = new S2CBossInfoAll { affili_times = Bosses.KillsOwnedBy(player) };
            all.mons.AddRange(bosses.For(player));
            player.Send(all);
        });
        router.On<C2SSpanBossInfo>((player, _) =>
        {
            // Holds the same bosses as the answer above, in another message type and without the
            // count of kills.
            var all = new S2CSpanBossInfo();
            all.mon_boss.AddRange(bosses.For(player));
            player.Send(all);
        });
        router.On<C2SNwarPick>((player, request) => drops.Pick(player, request.oid));
        router.On<C2SNwarPickBossChipStart>((player, request) => chips.Start(player, request.action));
        router.On<C2SNwarPickBossChipStop>((player, request) => chips.Stop(player, request.type));
        router.On<C2SPlayerWorship>((player, request) => Statues.Worship(player, request.rank));
    }
}
