/*
 * Keeps a queue of players who attack the local player and names the one at its front. Each attack
 * event adds an attacker or renews the time of a known one, and the first entry starts a turn at
 * once. Update starts the next turn when the time is up, or earlier when the named attacker has
 * left. Enter and Exit must come in pairs, since they hold the event subscription and the static
 * reference.
 */
using System.Numerics;
using Hearth;

namespace zr.instance_behaviour;

/// <summary>Names one of the players who are attacking the local player. They take turns while they stay close and keep attacking.</summary>
[ScriptVisible]
public class HostileAttackBehaviour : Behaviour
{
    /// <summary>An attacker and the real time of his last attack.</summary>
    public class HostileAttackData
    {
        public uint obj_idx;
        public float last_attack_time;
    }

    private static HostileAttackBehaviour? _running;

    /// <summary>Attackers in the order of their turns.</summary>
    private readonly List<HostileAttackData> _attackers = [];

    /// <summary>
    /// Zero stands for nobody; Update then does nothing until ResetList names someone.
    /// </summary>
    private uint _shown;
    private float _turnStart;
    private float _silenceSeconds = 10;
    private float _turnSeconds = 5;

    static HostileAttackBehaviour() => Kiln.Singletons.Register(() => _running = null);

    private static float Now => Application.Clock.RealTime;

    private static Transform? PlayerPlace => Fight.LocalPlayer is { AttackCtrl: not null } player ? player.Trans : null;

    /// <summary>
    /// False also when the named attacker was dropped from the list, which is how his departure is
    /// noticed.
    /// </summary>
    private bool IsFirstShown => _attackers is [var first, ..] && first.obj_idx == _shown;

    /// <summary>The attacker named now; 0 for none.</summary>
    public static uint GetHostileAttackActorObjIdx_static() => _running?._shown ?? 0;

    public uint GetHostileAttackActorObjIdx() => _shown;

    public override void Enter(params object?[]? param)
    {
        (_running, _shown) = (this, 0);
        _attackers.Clear();
        _silenceSeconds = GameConstHelper.GetFloat("GAME_BATTLE_HOSTILE_NO_ATTACK_TIME");
        _turnSeconds = GameConstHelper.GetFloat("GAME_BATTLE_HOSTILE_RESET_TIME");
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.EC_ACTOR_ADD_UNDER_ATTACK, OnAddUnderAttackActor);
    }

    public override void Exit()
    {
        _running = null;
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.EC_ACTOR_ADD_UNDER_ATTACK, OnAddUnderAttackActor);
    }

    public override void Update()
    {
        if (_shown == 0 || _attackers.Count == 0)
            return;
        if (Now - _turnStart >= _turnSeconds)
            ResetList();
        else
            CheckActorPosAndNoAttack();
    }

    public void OnAddUnderAttackActor(CEventBaseArgs? args)
    {
        if (args?.arg is not uint id)
            return;
        // A known attacker keeps his place in the queue; only his silence is measured anew.
        if (_attackers.Find(attacker => attacker.obj_idx == id) is { } known)
        {
            known.last_attack_time = Now;
            return;
        }

        _attackers.Add(new HostileAttackData { obj_idx = id, last_attack_time = Now });
        // Later arrivals wait in the queue, so they don't cut short the present turn.
        if (_attackers.Count == 1)
            ResetList();
    }

    /// <summary>Gives the next attacker his turn.</summary>
    public void ResetList()
    {
        _turnStart = Now;
        if (PlayerPlace is not { } place)
        {
            _shown = 0;
            return;
        }

        // With A named, [A, B, C] becomes [B, C, A]. If A was already dropped, B stands in front,
        // and moving him back would skip his turn.
        if (IsFirstShown)
        {
            _attackers.Add(_attackers[0]);
            _attackers.RemoveAt(0);
        }
        DropThoseWhoLeft(place.Position);
        _shown = _attackers is [var first, ..] ? first.obj_idx : 0;
        // Sent even if a lone attacker is named again, and with 0 when nobody is left.
        ClientEventMgr.FireWith(ClientEvent.EC_ACTOR_UNDER_ATTACK_CHANGE, _shown);
    }

    public void CheckActorPosAndNoAttack()
    {
        if (PlayerPlace is not { } place)
            return;
        DropThoseWhoLeft(place.Position);
        if (!IsFirstShown)
            ResetList();
    }

    private void DropThoseWhoLeft(Vector3 from)
    {
        // Runs backwards because RemoveAt shifts the later entries down.
        for (var i = _attackers.Count - 1; i >= 0; i--)
        {
            var attacker = _attackers[i];
            // A unit that can't be found counts as gone; one exactly at a limit stays.
            if (Fight.Unit(attacker.obj_idx)?.Trans is not { } place || Vector3.Distance(place.Position, from) > AttackCtrl.MaxTargetRange
                || Now - attacker.last_attack_time > _silenceSeconds)
                _attackers.RemoveAt(i);
        }
    }
}
