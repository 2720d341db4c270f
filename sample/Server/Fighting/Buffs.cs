/*
 * Keeps the timed effects in each unit's Buffs list. Give adds or renews an entry, and each map
 * tick pulses the due ones through Life, then drops those that have run out. Expiry, death and a
 * spent shield all end in Remove, so that clients and subscribers of Ended hear of it. Blows call
 * SoakUp before they take health, while burning goes straight to Life.
 */
using Net;

namespace Kiln.Sample.Server;

/// <summary>Gives buffs, lets them heal and burn, and ends them.</summary>
[Service]
public sealed class Buffs
{
    private const float SecondsBetweenPulses = 1;
    private const float SecondsSafeAfterRevival = 5;

    /// <summary>Hides the tip of a buff that the player already knows.</summary>
    private const uint NoTip = 1;

    private readonly Life _life;
    private readonly Strength _strength;
    private readonly Tables _tables;
    private readonly GameClock _clock;

    public Buffs(Maps maps, Travel travel, Life life, Strength strength, Tables tables, GameClock clock)
    {
        (_life, _strength, _tables, _clock) = (life, strength, tables, clock);
        maps.Ticked += TickAll;
        travel.Arrived += Remind;
        life.Killed += (victim, _) => RemoveUsual(victim);
        // Give ignores the dead, so this relies on Revived being raised once the player is alive
        // again.
        life.Revived += player => Give(player, tables.Id("GAME_PK_REVIVE_BUFF_ID"), SecondsSafeAfterRevival, player);
    }

    /// <summary>Raised before clients learn of the buff.</summary>
    public event Action<Unit, BuffRow>? Giving;

    public event Action<Unit, BuffRow>? Ended;

    /// <summary>Gives a buff. If the unit already has it, the buff gains a layer, up to its limit, and its time starts again.</summary>
    public void Give(Unit unit, uint id, float seconds, Unit giver)
    {
        var row = _tables.Buffs[id];
        if (!unit.IsAlive)
            return;

        // The pattern binds before the &&, so an unshakable unit refuses both stunning and
        // holding, and no event is raised.
        if (row.Status is BuffRow.Stunned or BuffRow.Held && unit.Has(BuffRow.Unshakable))
        {
            unit.Show(new S2CNwarBuffImmune { uuid = unit.Uuid, act_id = giver.Uuid });
            return;
        }

        Giving?.Invoke(unit, row);
        // Only a new buff sets NextPulse; renewing one does not postpone its next pulse.
        if (unit.Buffs.Find(old => old.Row == row) is not { } buff)
            unit.Buffs.Add(buff = new Buff(row) { Giver = giver, NextPulse = _clock.In(SecondsBetweenPulses) });
        buff.Giver = giver;
        buff.Layers = Math.Min(buff.Layers + 1, row.MostLayers);
        buff.Ends = _clock.In(seconds);
        // Each giving refills the shield to its full share of health, whatever it has absorbed;
        // layers do not multiply it.
        buff.Shield = (long)(unit.MostHealth * row.ShareOf(BuffRow.Shield));

        (unit as Player)?.ShowSelf(OwnNotice(unit, buff));
        unit.ShowOthers(new S2CNwarBuffAdd { ori_id = giver.Uuid, act_id = unit.Uuid, buff_id = id, expire = LifeOf(buff), layer = buff.Layers });
        TellSpeeds(unit, row);
    }

    public void Remove(Unit unit, Buff buff)
    {
        if (!unit.Buffs.Remove(buff))
            return;

        unit.Show(new S2CNwarBuffDel { act_id = unit.Uuid, buff_id = buff.Row.Id });
        TellSpeeds(unit, buff.Row);
        Ended?.Invoke(unit, buff.Row);
    }

    /// <summary>The damage that the unit's shield absorbs; a used-up shield ends.</summary>
    public long SoakUp(Unit unit, long damage)
    {
        // Only the first shield found absorbs: with 30 left against 100 damage it returns 30 and
        // ends, and the caller deals the other 70.
        if (unit.Buffs.Find(buff => buff.Shield > 0) is not { } shield)
            return 0;

        var soaked = Math.Min(damage, shield.Shield);
        shield.Shield -= soaked;
        if (shield.Shield == 0)
            Remove(unit, shield);
        return soaked;
    }

    /// <summary>Removes the buffs that end with a death: all but the golden seams.</summary>
    private void RemoveUsual(Unit unit)
    {
        // FindAll makes a new list, so Remove can change the unit's own during the loop.
        foreach (var buff in unit.Buffs.FindAll(buff => buff.Row.Id != Mending.GoldenSeams))
            Remove(unit, buff);
    }

    private void TickAll(Map map)
    {
        for (var i = 0; i < map.Units.Count; i++)
        {
            var unit = map.Units[i];
            // Backwards, so that removing the current buff does not shift those still to visit.
            for (var last = unit.Buffs.Count - 1; last >= 0; last--)
                Tick(unit, unit.Buffs[last]);
        }
    }

    private void Tick(Unit unit, Buff buff)
    {
        // A pulse due by the end still happens on a late tick: due at 5000 with the end at 5000,
        // it plays at 5030, but one due at 5040 is dropped.
        if (unit.IsAlive && buff.NextPulse <= Math.Min(_clock.Now, buff.Ends))
        {
            buff.NextPulse = _clock.In(SecondsBetweenPulses);
            Pulse(unit, buff);
        }

        if (buff.Ends <= _clock.Now)
            Remove(unit, buff);
    }

    private void Pulse(Unit unit, Buff buff)
    {
        // Capped at the missing health: a share of 0.25 with 2 layers on 1000 health gives 500,
        // but only 300 if 300 are missing.
        var healing = Math.Min((long)(unit.MostHealth * buff.Row.ShareOf(BuffRow.Heal) * buff.Layers), unit.MostHealth - unit.Health);
        if (healing > 0)
        {
            unit.Show(new S2CNwarBuffAddHp { uuid = unit.Uuid, hp = healing, act_id = buff.Giver.Uuid });
            _life.SetHealth(unit, unit.Health + healing);
        }

        // Uses the last giver's attack at the time of the pulse. Shields do not absorb it, as
        // SoakUp is not asked.
        if ((long)(buff.Giver.Attack * buff.Row.ShareOf(BuffRow.Burn) * buff.Layers) is > 0 and var damage && !unit.Has(BuffRow.Immune))
        {
            unit.Show(new S2CNwarBuffSubHp { uuid = unit.Uuid, hp = damage, act_id = buff.Giver.Uuid });
            _life.Hurt(unit, damage, buff.Giver);
        }
    }

    /// <summary>Resends the buffs: on each map the client creates the player's figure again, without them.</summary>
    private void Remind(Player player)
    {
        foreach (var buff in player.Buffs.Where(buff => buff.Ends > _clock.Now))
        {
            var notice = OwnNotice(player, buff);
            notice.no_tips = NoTip;
            player.ShowSelf(notice);
        }
    }

    private S2CPlayerBuffAdd OwnNotice(Unit unit, Buff buff) =>
        new() { ori_id = buff.Giver.Uuid, act_id = unit.Uuid, buff_id = buff.Row.Id, expire = LifeOf(buff), layer = buff.Layers };

    /// <summary>
    /// Milliseconds left, at least 1, since a negative difference would become a huge unsigned
    /// number.
    /// </summary>
    private ulong LifeOf(Buff buff) => (ulong)Math.Max(1, buff.Ends - _clock.Now);

    private void TellSpeeds(Unit unit, BuffRow changed)
    {
        if (unit is Player player && (changed.ShareOf(BuffRow.Speed) != 0 || changed.ShareOf(BuffRow.AttackSpeed) != 0))
            _strength.Tell(player);
    }
}
