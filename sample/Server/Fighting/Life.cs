using Net;
using zr;

namespace Kiln.Sample.Server;

/// <summary>Health and energy, deaths and revivals.</summary>
[Service]
public sealed class Life
{
    /// <summary>Time after the last damage, given or taken, until health and energy begin to return.</summary>
    private const float SecondsToCalmDown = 5;

    /// <summary>Shares of the maximum, per second.</summary>
    private const float HealthReturning = 0.06f, EnergyReturning = 0.12f;

    private readonly Movement _movement;
    private readonly GameLoop _loop;
    private readonly GameClock _clock;

    public Life(Players players, Strength strength, Travel travel, Movement movement, GameLoop loop, GameClock clock)
    {
        (_movement, _loop, _clock) = (movement, loop, clock);
        players.Entered += Restore;
        players.Saving += player => player.Saved.Update(new Wear(player.MostHealth - player.Health, player.MostEnergy - player.Energy));
        strength.Changed += KeepWithinMost;
        travel.Arriving += GetUpUnseen;
        travel.Arrived += TellOwn;
        loop.Post(() => loop.Every(1, () => RestAll(players)));
    }

    /// <summary>Victim, attacker and the lost health; raised as soon as the damage is decided.</summary>
    public event Action<Unit, Unit, long>? Damaged;

    /// <summary>Victim and killer; raised when clients show the blow. <see cref="Beast.Victors"/> has everybody who helped.</summary>
    public event Action<Unit, Unit>? Killed;

    public event Action<Player>? Revived;

    /// <summary>Takes health, and kills the unit at 0.</summary>
    /// <param name="delay">Seconds until clients show the blow; they learn the new health only then.</param>
    /// <param name="castNumber">Lets clients show the death together with the blow.</param>
    public void Hurt(Unit victim, long damage, Unit attacker, float delay = 0, uint castNumber = 0)
    {
        if (!victim.IsAlive)
            return;

        damage = Math.Min(damage, victim.Health);
        victim.Health -= damage;
        victim.LastFought = attacker.LastFought = _clock.Now;
        Damaged?.Invoke(victim, attacker, damage);
        _loop.After(delay, () => TellHealth(victim));
        if (victim.IsAlive)
            return;

        victim.Place(victim.Position);
        victim.Show(new S2CNwarUnitDead { id = victim.Uuid, em_id = castNumber, killer_id = attacker.Uuid, dead_time = (ulong)_clock.Now });
        _loop.After(delay, () => Killed?.Invoke(victim, attacker));
    }

    /// <summary>Sets the health of a living unit, up to its maximum.</summary>
    public void SetHealth(Unit unit, long health)
    {
        health = Math.Clamp(health, 1, Math.Max(1, unit.MostHealth));
        if (!unit.IsAlive || health == unit.Health)
            return;

        unit.Health = health;
        TellHealth(unit);
    }

    public static void SetEnergy(Player player, long energy)
    {
        energy = Math.Clamp(energy, 0, player.MostEnergy);
        if (energy == player.Energy)
            return;

        player.Energy = energy;
        TellEnergy(player);
    }

    /// <summary>How often the player has revived on his copy of the map.</summary>
    public static uint RevivalsOf(Player player) => player.Map!.Note<Revivals>().GetValueOrDefault(player.Uuid);

    public static bool MayGetUp(Player player) => player.Map!.Instance.Revivals is var most && (most == 0 || RevivalsOf(player) < most);

    /// <summary>Revives a dead player where newcomers arrive on his map.</summary>
    public void Revive(Player player)
    {
        if (player.IsAlive || !player.IsPresent)
            return;

        var map = player.Map!;
        if (!MayGetUp(player))
        {
            player.SendError(ErrorCode.ERR_REVIVE_CNT_LIMIT);
            return;
        }

        GetUp(player);
        player.Show(new S2CNwarUnitRevive { id = player.Uuid, pos = map.Stage.BirthPlace.ToWire() });
        _movement.Teleport(player, map.Stage.BirthPlace);
        TellHealth(player);
        TellEnergy(player);
        Revived?.Invoke(player);
    }

    private static void Restore(Player player)
    {
        var wear = player.State<Wear>();
        player.Health = Math.Max(0, player.MostHealth - wear.Health);
        player.Energy = Math.Max(0, player.MostEnergy - wear.Energy);
    }

    private void KeepWithinMost(Player player)
    {
        SetHealth(player, player.Health);
        SetEnergy(player, player.Energy);
    }

    /// <summary>On each map, clients create a living figure, so a player who arrives dead is revived on the way.</summary>
    private void GetUpUnseen(Player player)
    {
        if (player.IsAlive)
            return;

        GetUp(player);
        player.Place(player.Map!.Stage.BirthPlace);
        Revived?.Invoke(player);
    }

    private static void GetUp(Player player)
    {
        player.Map!.Note<Revivals>()[player.Uuid] = RevivalsOf(player) + 1;
        (player.Health, player.Energy) = (player.MostHealth, player.MostEnergy);
    }

    private void RestAll(Players players)
    {
        var calmSince = _clock.In(-SecondsToCalmDown);
        foreach (var player in players.All)
        {
            if (!player.IsPresent || !player.IsAlive || player.LastFought > calmSince)
                continue;

            SetHealth(player, player.Health + (long)(player.MostHealth * HealthReturning));
            SetEnergy(player, player.Energy + (long)(player.MostEnergy * EnergyReturning));
        }
    }

    private static void TellOwn(Player player)
    {
        player.ShowSelf(new S2CNwarHp { uuid = player.Uuid, hp = player.Health });
        TellEnergy(player);
    }

    private static void TellHealth(Unit unit) => unit.Show(new S2CNwarHp { uuid = unit.Uuid, hp = unit.Health });

    private static void TellEnergy(Player player) => player.ShowSelf(new S2CNwarEn { uuid = player.Uuid, en = (uint)player.Energy });

    /// <summary>What a role lacks of its maximum health and energy; 0 for a new role.</summary>
    private sealed record Wear(long Health, long Energy)
    {
        public Wear() : this(0, 0)
        {
        }
    }

    /// <summary>How often each player has revived on one copy of a map.</summary>
    private sealed class Revivals : Dictionary<uint, uint>;
}
