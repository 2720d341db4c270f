using Hearth;
using zr;

/// <summary>The attackers that an AI hates, each by the damage done. Hatred fades.</summary>
public class AIAmbientState
{
    private const float FadingPerSecond = 0.1f;

    private readonly List<PartnerState> _hated = [];
    private readonly List<PartnerState> _leaving = [];

    public void BeAttacked(Damage? damage)
    {
        if (damage is { src: { } attacker, target: not null })
            GetHatredPartnerState(attacker)!.Value += unchecked((uint)damage.DamageValue);
    }

    /// <summary>The actor's entry, which is added if there is none.</summary>
    public PartnerState? GetHatredPartnerState(Actor? actor)
    {
        if (actor == null)
            return null;

        foreach (var entry in _hated)
        {
            if (entry.TargetActor == actor)
                return entry;
        }
        _hated.Add(new PartnerState { TargetActor = actor });
        return _hated[^1];
    }

    /// <summary>Fades the hatred. Dead or forgiven attackers leave the list one update later.</summary>
    public void Update()
    {
        foreach (var entry in _leaving)
            _hated.Remove(entry);
        _leaving.Clear();

        foreach (var entry in _hated)
        {
            entry.Value = (uint)(entry.Value * (1 - FadingPerSecond * Application.Clock.Delta));
            if (entry.Value == 0 || entry.TargetActor?.ActorMachine == null || entry.TargetActor.IsDead())
                _leaving.Add(entry);
        }
    }

    public Actor? GetMostHateActor()
    {
        PartnerState? most = null;
        foreach (var entry in _hated)
        {
            if (entry.TargetActor != null && (most == null || entry.Value > most.Value))
                most = entry;
        }
        return most?.TargetActor;
    }

    /// <summary>An attacker and how much it is hated.</summary>
    public class PartnerState
    {
        public uint Value;
        public Actor? TargetActor;
    }
}
