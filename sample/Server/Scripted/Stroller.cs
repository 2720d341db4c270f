using System.Numerics;
using Net;

namespace Kiln.Sample.Server;

/// <summary>Lets a scripted player wander over one map, from one of its people and landmarks to the next.</summary>
public sealed class Stroller
{
    private const float LongestLeg = 12;
    private const int LegsToChooseFrom = 6;

    /// <summary>A stroller has no pathfinding, so it gives up after this many straight legs.</summary>
    private const int MostLegs = 12;

    private const float NearEnough = 8;

    /// <summary>Least distance at which a stroller rests from a person or a landmark, which it would otherwise hide.</summary>
    private const float PoliteDistance = 4;

    private readonly ScriptedPlayer _player;
    private readonly uint _instance;
    private readonly Stage _stage;
    private readonly Random _dice;
    private readonly Vector2[] _sights;
    private Vector2 _errand;
    private int _legsLeft;
    private long _restsUntil;

    public Stroller(ScriptedPlayer player, uint instance, Stage stage)
    {
        (_player, _instance, _stage, _dice) = (player, instance, stage, new Random((int)player.Uuid));
        _sights = [.. stage.Nodes.Where(node => node.Kind is LevelNode.Person or LevelNode.Tag).Select(node => node.Position)];
        player.On<S2CNwarUnitDead>(death =>
        {
            if (death.id == player.Uuid)
                player.Map.Send(new C2SNwarRevive());
        });
    }

    /// <summary>Longest rest at the end of an errand, in milliseconds.</summary>
    public int LongestRest { get; init; } = 12_000;

    /// <inheritdoc cref="ScriptedPlayer.Update"/>
    public void Update(long now)
    {
        _player.Update(now);
        if (!_player.IsOnMap || _player.IsWalking || now < _restsUntil)
            return;

        if (_player.Instance != _instance)
        {
            _player.Main.Send(new C2SNwarJump { dungeon_id = _instance });
            _restsUntil = now + LongestRest;
        }
        else if (_legsLeft-- > 0 && _player.Position.DistanceTo(_errand) > NearEnough)
        {
            _player.WalkTo(Legs().MinBy(end => end.DistanceTo(_errand)));
        }
        else if (RoomAt(_player.Position) < PoliteDistance)
        {
            _player.WalkTo(Legs().MaxBy(RoomAt));
        }
        else
        {
            (_errand, _legsLeft) = (_sights[_dice.Next(_sights.Length)], MostLegs);
            _restsUntil = now + _dice.Next(LongestRest);
        }
    }

    private IEnumerable<Vector2> Legs() =>
        Enumerable.Range(0, LegsToChooseFrom).Select(_ => _stage.Grid.AnyAround(_player.Position, LongestLeg, _dice));

    private float RoomAt(Vector2 point) => _sights.Min(sight => sight.DistanceTo(point));
}
