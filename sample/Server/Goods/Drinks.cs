using Net;
using static zr.ErrorCode;

namespace Kiln.Sample.Server;

/// <summary>Goods that are used up for health or for a buff, one at a time; goods of one group share a cooldown.</summary>
[Service]
public sealed class Drinks(Belongings belongings, Life life, Buffs buffs, GameClock clock, TableFile file)
{
    /// <summary>Another request this soon is ignored without an error: the client may not have heard of the cooldown yet.</summary>
    private const long SecondsToHear = 1;

    private readonly Dictionary<uint, (long Percent, uint Buff, float Seconds)> _uses =
        file.ById("rule_use", "id", row => (row.Number("heal"), row.Id("buff"), row.Float("seconds")));
    private readonly Dictionary<uint, (uint Level, uint Group, float Seconds)> _goods =
        file.ById("data_goods", "id", row => (row.Id("need_lv"), row.Id("cd_id"), row.Thousandths("cd")));

    /// <summary>Returns an error code, or 0.</summary>
    public ushort Use(Player player, C2SGoodsUse request)
    {
        if (request.num != 1 || !_uses.TryGetValue(request.gid, out var use))
            return ERR_BAD_REQUEST;
        var (level, group, seconds) = _goods[request.gid];
        var cooldowns = player.State<S2CGoodsCd>().cds;
        if (level > player.Level)
            return ERR_USE_LV_LIMIT;
        if (!player.IsAlive)
            return ERR_USE_ALIVE_LIMIT;
        if (cooldowns.Find(cooldown => cooldown.cd_id == group) is { } last && clock.Seconds - last.time < seconds)
            return clock.Seconds - last.time <= SecondsToHear ? (ushort)0 : ERR_USE_CD_LIMIT;
        if (use.Buff == 0 && player.Health >= player.MostHealth)
            return ERR_USE_HP_FULL;
        if (!belongings.Take(player, request.gid, 1))
            return ERR_GOODS_NOT_ENOUGH;

        cooldowns.RemoveAll(cooldown => cooldown.cd_id == group);
        cooldowns.Add(new PkgGoodsCd { cd_id = group, time = (uint)clock.Seconds });
        player.SaveState<S2CGoodsCd>();
        player.Send(player.State<S2CGoodsCd>());
        player.Send(new S2CGoodsUse { gid = request.gid, num = 1 });
        life.SetHealth(player, Math.Min(player.MostHealth, player.Health + player.MostHealth * use.Percent / 100));
        if (use.Buff != 0)
            buffs.Give(player, use.Buff, use.Seconds, player);
        return 0;
    }
}
