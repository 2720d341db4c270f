using System.Numerics;
using Net;
using zr;

namespace Kiln.Sample.Server;

/// <summary>Takes players from map to map.</summary>
/// <remarks>
/// Every journey goes alike, also the first one and that after a lost connection: the player leaves his map, his client
/// is told the new one and loads it, and when it reports ready he arrives.
/// </remarks>
[Service]
public sealed class Travel
{
    public const uint FirstLine = 1;

    /// <summary>Between two who arrive at one place: room for a mount.</summary>
    private const float Apart = 1.3f;

    private readonly Players _players;
    private readonly Maps _maps;
    private readonly Stages _stages;
    private readonly Tables _tables;

    public Travel(Players players, Maps maps, Stages stages, Tables tables)
    {
        (_players, _maps, _stages, _tables) = (players, maps, stages, tables);
        players.Entered += ReturnToField;
        players.Disconnected += Depart;
        players.Saving += NotePlace;
        players.Left += player => Assign(player, null);
    }

    /// <summary>Before his client is told about him: the last chance to change his life or place without a message.</summary>
    public event Action<Player>? Arriving;

    public event Action<Player>? Arrived;

    /// <summary>He is no longer on his map, which is still his <see cref="Unit.Map"/>.</summary>
    public event Action<Player>? Departed;

    /// <summary>The field map that a role is on, or will come back to.</summary>
    /// <remarks>A new role, and one whose map is no more, begins on the first.</remarks>
    public InstanceRow FieldOf(FieldPlace place) => _tables.Instances.GetValueOrDefault(place.Instance) is { } last && _stages.Of(last) is not null
        ? last
        : _tables.Instances[_tables.Id("GAME_BORN_DUNGEON")];

    /// <summary>The error code that keeps him out of a place, or 0.</summary>
    public static ushort WhyNot(Player player, InstanceRow instance)
    {
        if (!player.IsAlive)
            return ErrorCode.ERR_USE_ALIVE_LIMIT;
        if (player.Level < instance.LeastLevel)
            return ErrorCode.ERR_WAR_NO_LV;
        return instance.NeededTask == 0 || Tasks.HasFinished(player, instance.NeededTask) ? default : ErrorCode.ERR_DUNGEON_NEED_TASK;
    }

    /// <summary>Sends him to a map, whether he may go there or not.</summary>
    /// <param name="point">None: where newcomers arrive.</param>
    public void Go(Player player, Map map, Vector2? point = null)
    {
        Depart(player);
        NotePlace(player);
        Assign(player, map);
        player.Place(RoomFor(player, map, point is { } wish && map.Grid.IsNearlyFree(wish) ? wish : map.Stage.BirthPlace));
        NotePlace(player);
        var journey = player.Note<Journey>();
        journey.OvertookAnother |= journey.Stage == JourneyStage.Loading;
        journey.Stage = JourneyStage.Untold;
        TellMap(player);
    }

    /// <summary>Back to where he last stood on a field map.</summary>
    public void ReturnToField(Player player)
    {
        var place = player.State<FieldPlace>();
        var instance = FieldOf(place);
        if (_maps.Field(instance, Math.Max(FirstLine, place.Line)) is { } map)
            Go(player, map, instance.Id == place.Instance ? new Vector2(place.X, place.Z) : null);
    }

    /// <summary>His client has a new connection to the map server, and waits to hear where he is.</summary>
    public void Rejoin(Player player)
    {
        // He would get up on the way.
        if (player is { IsAlive: false, Map: not null } && !Life.MayGetUp(player))
        {
            ReturnToField(player);
            return;
        }

        Depart(player);
        player.Note<Journey>().Stage = JourneyStage.Untold;
        TellMap(player);
    }

    /// <summary>Tells the client its map, once it has both connections and knows its role.</summary>
    internal void TellMap(Player player)
    {
        var journey = player.Note<Journey>();
        if (journey.Stage != JourneyStage.Untold || player is not { IsInformed: true, Cross: { } cross })
            return;

        if (player.Map is not { } map)
        {
            player.SendError(ErrorCode.ERR_MWAR_NOT_EXIST);
            return;
        }

        // On the map's connection, so that nothing about the old map can come after it.
        cross.Send(new S2CNwarJump { dungeon_id = map.Instance.Id, line = map.Line });
        journey.Stage = JourneyStage.Loading;
    }

    /// <summary>His client has loaded the map.</summary>
    internal void Arrive(Player player)
    {
        var journey = player.Note<Journey>();
        if (journey is { Stage: JourneyStage.None, OvertookAnother: true })
        {
            Depart(player);
            (journey.Stage, journey.OvertookAnother) = (JourneyStage.Loading, false);
        }

        if (journey.Stage != JourneyStage.Loading || player is not { Map: { } map, Cross: { } cross })
            return;

        journey.Stage = JourneyStage.None;
        Arriving?.Invoke(player);
        cross.Send(new S2CNwarInitInfo { brief = player.CurrentBrief(), init_pos = player.Position.ToWire(), side = player.Side });
        cross.Send(new S2CNwarAllReady());
        map.Add(player);
        Arrived?.Invoke(player);
    }

    /// <summary>As near to a place as can be, but neither in a lamp post nor in somebody else.</summary>
    private Vector2 RoomFor(Player player, Map map, Vector2 wish)
    {
        const int Tries = 100;
        const float GoldenTurn = 2.4f;
        var others = _players.All.Where(other => other != player && other.Map == map).Select(other => other.Position).ToArray();
        for (var i = 0; i < Tries; i++)
        {
            var place = wish + Ground.Heading(i * GoldenTurn) * (Apart / 2 * MathF.Sqrt(i));
            if (map.Grid.IsOpen(place) && map.Grid.IsLineFree(wish, place) && !others.Any(other => Vector2.Distance(other, place) < Apart))
                return place;
        }
        return wish;
    }

    private void Depart(Player player)
    {
        if (!player.IsPresent)
            return;

        player.Map!.Remove(player);
        Departed?.Invoke(player);
    }

    /// <summary>Somebody's own copy ends when nobody belongs to it any more.</summary>
    private void Assign(Player player, Map? map)
    {
        var old = player.Map;
        player.Map = map;
        if (old is { Instance.IsField: false } && !_players.All.Any(other => other.Map == old))
            _maps.Close(old);
    }

    private static void NotePlace(Player player)
    {
        if (player.Map is { Instance.IsField: true } map)
            player.Saved.Update(new FieldPlace(map.Instance.Id, map.Line, player.Position.X, player.Position.Y));
    }

    private enum JourneyStage
    {
        None,
        Untold,
        Loading,
    }

    private sealed class Journey
    {
        public JourneyStage Stage { get; set; }

        /// <summary>The first "ready" may then be meant for the map before; it does not say. So a second one lets him arrive anew.</summary>
        public bool OvertookAnother { get; set; }
    }
}
