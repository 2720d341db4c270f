using System.Numerics;
using Net;
using zr;

namespace Kiln.Sample.Server;

/// <summary>Takes players from map to map.</summary>
/// <remarks>
/// Every journey works alike, even the first one and one after a lost connection: the player leaves his map, his client
/// learns of the new one and loads it, and he arrives when it reports ready.
/// </remarks>
[Service]
public sealed class Travel
{
    public const uint FirstLine = 1;

    /// <summary>Distance between two players who arrive at one place: room for a mount.</summary>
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

    /// <summary>Raised before a player's client is told about him: the last chance to change his health or place without a message.</summary>
    public event Action<Player>? Arriving;

    public event Action<Player>? Arrived;

    /// <summary>Raised when a player has left his map, which is still his <see cref="Unit.Map"/>.</summary>
    public event Action<Player>? Departed;

    /// <summary>Raised when a player has left a private copy for good, and others stay there.</summary>
    public event Action<Map>? LeftBehind;

    /// <summary>The field map that a role is on, or will return to.</summary>
    /// <remarks>A new role, and one whose map no longer exists, starts on the first map.</remarks>
    public InstanceRow FieldOf(FieldPlace place) => _tables.Instances.GetValueOrDefault(place.Instance) is { } last && _stages.Of(last) is not null
        ? last
        : _tables.Instances[_tables.Id("GAME_BORN_DUNGEON")];

    /// <summary>The error code that keeps the player out of a place, or 0.</summary>
    public static ushort WhyNot(Player player, InstanceRow instance)
    {
        if (!player.IsAlive)
            return ErrorCode.ERR_USE_ALIVE_LIMIT;
        if (player.Level < instance.LeastLevel)
            return ErrorCode.ERR_WAR_NO_LV;
        return instance.NeededTask == 0 || Tasks.HasFinished(player, instance.NeededTask) ? default : ErrorCode.ERR_DUNGEON_NEED_TASK;
    }

    /// <summary>Sends the player to a map, without checking whether he may enter.</summary>
    /// <param name="point">If null, the player arrives where newcomers do.</param>
    /// <param name="news">What the player reads on arrival.</param>
    public void Go(Player player, Map map, Vector2? point = null, S2CTalkEvtNotice? news = null)
    {
        Depart(player);
        NotePlace(player);
        Assign(player, map);
        player.Place(RoomFor(player, map, point is { } wish && map.Grid.IsNearlyFree(wish) ? wish : map.Stage.BirthPlace));
        NotePlace(player);
        var journey = player.Note<Journey>();
        journey.OvertookAnother |= journey.Stage == JourneyStage.Loading;
        (journey.Stage, journey.News) = (JourneyStage.Untold, news);
        TellMap(player);
    }

    /// <summary>Sends the player back to where he last stood on a field map.</summary>
    public void ReturnToField(Player player)
    {
        var place = player.State<FieldPlace>();
        var instance = FieldOf(place);
        if (_maps.Field(instance, Math.Max(FirstLine, place.Line)) is { } map)
            Go(player, map, instance.Id == place.Instance ? new Vector2(place.X, place.Z) : null);
    }

    /// <summary>Called when a player's client has a new connection to the map server, and waits to be told his map.</summary>
    public void Rejoin(Player player)
    {
        // A return to the same map would revive the player.
        if (player is { IsAlive: false, Map: not null } && !Life.MayGetUp(player))
        {
            ReturnToField(player);
            return;
        }

        Depart(player);
        player.Note<Journey>().Stage = JourneyStage.Untold;
        TellMap(player);
    }

    /// <summary>Tells the client its map, once it is connected to the map server and knows its role.</summary>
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

        // Sent over the map connection, so that nothing about the old map can arrive after it.
        cross.Send(new S2CNwarJump { dungeon_id = map.Instance.Id, line = map.Line });
        journey.Stage = JourneyStage.Loading;
    }

    /// <summary>Called when the player's client has loaded the map.</summary>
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
        player.Direction = map.Stage.DirectionAt(player.Position);
        cross.Send(new S2CNwarInitInfo { brief = player.CurrentBrief(), init_pos = player.Position.ToWire(), side = player.Side });
        cross.Send(new S2CNwarAllReady());
        map.Add(player);
        Arrived?.Invoke(player);
        if (journey.News is { } news)
            player.Send(news);
        journey.News = null;
    }

    /// <summary>The free point nearest to a place, clear of obstacles and of other players.</summary>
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

    /// <summary>A private copy closes when nobody belongs to it any more.</summary>
    private void Assign(Player player, Map? map)
    {
        var old = player.Map;
        player.Map = map;
        if (old is not { Instance.IsField: false } || old == map)
            return;
        if (_players.All.Any(other => other.Map == old))
            LeftBehind?.Invoke(old);
        else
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

        /// <summary>Set if the player is sent on while a map loads: the first "ready" may mean that map, so a second one counts again.</summary>
        public bool OvertookAnother { get; set; }

        public S2CTalkEvtNotice? News { get; set; }
    }
}
