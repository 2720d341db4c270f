using Kiln.Sample.Server;
using Net;

namespace Sample.Tests.Server.World;

using Player = Kiln.Sample.Server.Player;

/// <summary>Fights as a plain player does: walks up, uses what is ready, and never dodges.</summary>
internal sealed class Fighter
{
    private const long ReactionMilliseconds = 100;

    private readonly ScriptedPlayer _client;
    private readonly Player _player;
    private readonly Kiln.Sample.Server.Tables _tables;
    private long _busyUntil;
    private int _comboStep;

    public Fighter(ScriptedPlayer client, Player player, Kiln.Sample.Server.Tables tables)
    {
        (_client, _player, _tables) = (client, player, tables);
        client.On<S2CNwarSkill>(echo =>
        {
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

    /// <summary>Call it in each step.</summary>
    public void Attack(Unit? foe, long now)
    {
        if (foe is null || now < _busyUntil || _client.IsWalking || !_player.CanAct)
            return;

        var known = _tables.Skills.Values.Where(skill => skill.Outcome is not null && Skills.Knows(_player, skill.LearnedAs)).ToList();
        var combo = known.FindAll(skill => skill.Cooldown == 0);
        if (_client.Position.DistanceTo(foe.Position) - combo[0].Range is > 0 and var gap)
        {
            _client.WalkTo(_client.Position + Ground.Heading(_client.Position.DirectionTo(foe.Position)) * (gap + 0.5f));
            return;
        }

        var skill = known.Find(skill => skill.Cooldown > 0 && skill.Cost <= _player.Energy && _player.ReadyAt.GetValueOrDefault(skill.Id) <= now)
            ?? combo[_comboStep++ % combo.Count];
        Cast(_client, skill.Id, foe);
        _busyUntil = now + (long)(skill.Duration * 1000) + ReactionMilliseconds;
    }
}
