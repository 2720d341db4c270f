/*
 * Steers a scripted client through a fight, one decision per call of Attack. The constructor
 * subscribes to goods lists and skill echoes, so equipment, bullet hits and the alarm at a boss's
 * blow are handled as messages arrive. Attack then uses the shared clock fields to drink, roll,
 * walk closer or cast. It reads the server's Player directly for health, energy and cooldowns, but
 * acts only through messages.
 */
using Kiln.Sample.Server;
using Net;

namespace Sample.Tests.Server.World;

using Player = Kiln.Sample.Server.Player;

/// <summary>Fights like an average player: wears new equipment, walks up, uses ready skills, drinks tea and rolls aside when a boss lifts his arms.</summary>
internal sealed class Fighter
{
    private const long ReactionMilliseconds = 100, FrightMilliseconds = 600, SipMilliseconds = 20_000;
    private const uint WarmTea = 1001, HotTea = 1002, Dodge = 1001;

    private readonly ScriptedPlayer _client;
    private readonly Player _player;
    private readonly Kiln.Sample.Server.Tables _tables;
    private readonly HashSet<ulong> _worn = [];
    /// <summary>
    /// Times in milliseconds on the clock passed to Attack; long.MaxValue means that no roll is
    /// planned.
    /// </summary>
    private long _now, _busyUntil, _thirstyAt, _rollsAt = long.MaxValue;
    private int _comboStep;

    public Fighter(ScriptedPlayer client, Player player, Kiln.Sample.Server.Tables tables)
    {
        (_client, _player, _tables) = (client, player, tables);
        // Subscribed before the request below, so the answer cannot be missed.
        client.On<S2CGoodsList>(Wear);
        client.Main.Send(new C2SGoodsList { type = 1 });
        client.On<S2CNwarSkill>(echo =>
        {
            // Takes a boss's skill that needs no target as the sign to roll, counted from the time
            // of the latest Attack.
            if (player.Map?.Find(echo.uuid) is Beast { IsBoss: true } && !tables.Skills[echo.skill_id].NeedsTarget)
                _rollsAt = _now + FrightMilliseconds;
            // The server waits for the client to report a bullet's hit, so it is reported as soon
            // as the shot is echoed.
            if (echo.uuid == client.Uuid && tables.Skills[echo.skill_id].BulletSpeed is not null)
                client.Map.Send(
                    new C2SNwarSkill { uuid = echo.uuid, skill_id = echo.skill_id, cur_pos = echo.cur_pos, em_id = echo.em_id, is_bullet_hit = 1 });
        });
    }

    public static void Cast(ScriptedPlayer client, uint skill, Unit? target)
    {
        var cast = new C2SNwarSkill { uuid = client.Uuid, skill_id = skill, cur_pos = client.Position.ToWire() };
        if (target is not null)
            cast.target_ids.Add(target.Uuid);
        client.Map.Send(cast);
    }

    /// <summary>Call this in each step.</summary>
    public void Attack(Unit? foe, long now)
    {
        _now = now;
        Drink(now);
        // Stands before the checks for being busy or walking, because a roll must not wait for
        // them.
        if (now >= _rollsAt)
        {
            _rollsAt = long.MaxValue;
            Cast(_client, Dodge, null);
        }

        if (foe is null || now < _busyUntil || _client.IsWalking || !_player.CanAct)
            return;

        var known = _tables.Skills.Values.Where(skill => skill.Outcome is not null && Skills.Knows(_player, skill.LearnedAs)).ToList();
        // Skills without cooldown form the combo. The player must know at least one, since
        // combo[0] sets the distance to keep.
        var combo = known.FindAll(skill => skill.Cooldown == 0);
        // At distance 5 with range 2 the gap is 3; he walks 3.5 and ends 1.5 away, safely within
        // range.
        if (_client.Position.DistanceTo(foe.Position) - combo[0].Range is > 0 and var gap)
        {
            _client.WalkTo(_client.Position + Ground.Heading(_client.Position.DirectionTo(foe.Position)) * (gap + 0.5f));
            return;
        }

        // The first affordable skill that is ready wins; otherwise the combo goes on in turn, with
        // three skills 0, 1, 2, 0.
        var skill = known.Find(skill => skill.Cooldown > 0 && skill.Cost <= _player.Energy && _player.ReadyAt.GetValueOrDefault(skill.Id) <= now)
            ?? combo[_comboStep++ % combo.Count];
        Cast(_client, skill.Id, foe);
        // A skill of 0.8 s keeps him busy for 900 ms, reaction included.
        _busyUntil = now + (long)(skill.Duration * 1000) + ReactionMilliseconds;
    }

    /// <summary>Asks for hot and for warm tea; the server refuses what the player does not have or cannot drink yet.</summary>
    private void Drink(long now)
    {
        if (now < _thirstyAt || _player.Health > _player.MostHealth / 2)
            return;

        _thirstyAt = now + SipMilliseconds;
        foreach (var tea in new[] { HotTea, WarmTea })
            _client.Main.Send(new C2SGoodsUse { gid = tea, num = 1 });
    }

    /// <summary>Puts on each piece only once, since the piece it replaces returns to the bag.</summary>
    private void Wear(S2CGoodsList list)
    {
        // Add comes last, so only real equipment is remembered, and it returns false for a piece
        // already worn once.
        foreach (var piece in list.goods.Where(piece => piece is { type: 1, equip: not null } && _worn.Add(piece.oid)))
            _client.Main.Send(new C2SEquipMove { oid = piece.oid, origin = 1, target = Equipment.Worn, index = piece.equip!.index });
    }
}
