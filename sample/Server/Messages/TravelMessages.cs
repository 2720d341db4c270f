/*
 * Decides whether and where a player may travel, and leaves the move itself to Travel or Movement.
 * Jumps and boots first pass Check, which the code after it relies on for a known instance, an
 * existing stage and a present player. Jump then enters another instance with the party, changes
 * the line, or places the player again where he stands. Other handlers leave an instance, count
 * the players on each line and look up hunting grounds.
 */
using Net;
using zr;

namespace Kiln.Sample.Server;

/// <summary>Modules 13 to 15, and entrances of others: jumps, lines, travel boots, hunting grounds and instances.</summary>
public sealed class TravelMessages(
    Travel travel, Maps maps, Stages stages, Movement movement, Belongings belongings, Teams teams, Tables tables, TableFile file, GameClock clock)
    : MessageModule
{
    /// <summary>Boots aimed at a wall or water land at most this far beside it.</summary>
    private const float LandingReach = 6;

    public override int Number => 13;

    /// <summary>
    /// The highest line number that Check accepts and TellLines lists.
    /// </summary>
    private uint Lines => tables.Id("GAME_LINE_MIN");

    public override void Register(MessageRouter router)
    {
        router.OnRefusable<C2SNwarJump>((player, request) => Jump(player, request.dungeon_id, request.line_id));
        router.OnRefusable<C2SDungeonStart>((player, request) => Jump(player, request.dungeon_id, 0));
        router.OnRefusable<C2STravelBootsJump>(UseBoots);
        router.On<C2SDungeonExit>((player, _) => Exit(player));
        router.Ignore<C2SNwarMapLoad>();
        router.On<C2SNwarReady>((player, _) => travel.Arrive(player));
        router.On<C2SMapLineState>(TellLines);
        router.OnRefusable<C2SMapGetHangPos>(TellHuntingGround);

        // This world has no instances of these kinds, and a team enters without a poll.
        router.Refuse<C2SDungeonSecretAreaEnter>();
        router.Refuse<C2SDungeonDeadSpaceEnter>();
        router.Refuse<C2SDungeonCorsairEnter>();
        router.Refuse<C2SDungeonWorshipMeetingEnter>();
        router.Refuse<C2SDungeonWeddingEnter>();
        router.Refuse<C2SGuildManorEnter>();
        router.Refuse<C2SGuildBossEnter>();
        router.Refuse<C2SGuildLeagueEnter>();
        router.Refuse<C2SMoneyRainStart>();
        router.Refuse<C2SDungeonPollPersonal>();
        router.Refuse<C2SDungeonPollHasten>();
    }

    /// <param name="line">0 for the line that the player is on, or the first.</param>
    private ushort Jump(Player player, uint id, uint line)
    {
        // A player in transit is not present, but his Map is already the one he is going to. A
        // repeated request for that place succeeds without a second move, where Check would refuse
        // it because he is not present.
        var isOnHisWay = player is { IsPresent: false, Map: { } next } && next.Instance.Id == id && (line == 0 || line == next.Line);
        if (isOnHisWay)
            return 0;
        if (Check(player, id, line) is > 0 and var error)
            return error;

        // The lookup and the use of Map without a null test depend on Check having passed.
        var (instance, here) = (tables.Instances[id], player.Map!);
        if (instance != here.Instance)
            Enter(player, teams.PartyFor(player, instance), instance, line);
        else if (line == 0 || line == here.Line || !instance.IsField)
            travel.Go(player, here, player.Position);
        else
            return ChangeLine(player, line);
        return 0;
    }

    private void Enter(Player leader, Player[] party, InstanceRow instance, uint line)
    {
        // With an empty party nobody moves and no map is opened.
        if (party.Length == 0)
            return;

        // Whoever is already inside goes on there, and his team mates join him, whether they come together or later.
        bool MayBeJoined(Player mate) => Dungeons.IsInside(mate, instance) && !mate.Map!.Note<Visit>().Lost.Contains(leader.Uuid);
        var map = instance.IsField
            ? maps.Field(instance, Math.Max(line, Travel.FirstLine))
            : (teams.Of(leader)?.Members ?? [leader]).Find(MayBeJoined)?.Map ?? maps.OpenOwn(instance);
        // Players in this list may not come back to this map, so they are skipped along with those
        // who are already inside. Only the mates get news of being taken along.
        var lost = map!.Note<Visit>().Lost;
        foreach (var player in party.Where(player => !Dungeons.IsInside(player, instance) && !lost.Contains(player.Uuid)))
            travel.Go(player, map, news: player == leader ? null : News.OfBeingTakenAlong(leader, instance));
    }

    /// <summary>
    /// Returns 0 if the player may go. The instance is looked up first, since the later tests need
    /// it, and a player in transit is refused before WhyNot is asked.
    /// </summary>
    private ushort Check(Player player, uint id, uint line)
    {
        if (!tables.Instances.TryGetValue(id, out var instance) || line > Lines || stages.Of(instance) is null)
            return ErrorCode.ERR_MWAR_NOT_EXIST;
        return player.IsPresent ? Travel.WhyNot(player, instance) : ErrorCode.ERR_MWAR_CANNOT_JOIN;
    }

    private ushort ChangeLine(Player player, uint line)
    {
        // The player's note is both the memory of the last change and the message sent to him.
        var change = player.Note<S2CMapLineChangeTime>();
        // With a last change at 100 and a cooldown of 10, second 109 is refused and 110 is
        // allowed.
        if (clock.Seconds < change.time + tables.Id("GAME_LINE_CHANGE_CD"))
            return ErrorCode.ERR_REQUEST_CDING;

        change.time = (uint)clock.Seconds;
        travel.Go(player, maps.Field(player.Map!.Instance, line)!, player.Position);
        player.Send(change);
        return 0;
    }

    /// <summary>The client does not decide whether the jump is free.</summary>
    private ushort UseBoots(Player player, C2STravelBootsJump request)
    {
        if (Check(player, request.dungeon_id, request.line) is > 0 and var error)
            return error;

        var instance = tables.Instances[request.dungeon_id];
        // Boots need a map that permits them and a field as the target.
        if (player.Map!.Instance.ForbidsBoots || !instance.IsField)
            return ErrorCode.ERR_DUNGEON_NO_FLY_SHOE;
        // The point from the client is replaced by a free one within reach; without a position or
        // such a point the jump is refused.
        if (request.pos is null || stages.Of(instance)!.Grid.FreeNear(request.pos.ToPoint(), LandingReach) is not { } point)
            return ErrorCode.ERR_MWAR_CANNOT_JOIN;
        // This is the last test, because Take removes the boots: a jump refused earlier costs
        // nothing. If the table gives 0 as the item's id, nothing is taken.
        if (tables.Id("GAME_ITEM_TRAVEL_BOOTS") is > 0 and var boots && !belongings.Take(player, boots, 1))
            return ErrorCode.ERR_GOODS_NOT_ENOUGH;

        if (instance == player.Map.Instance)
            movement.Teleport(player, point);
        else
            travel.Go(player, maps.Field(instance, Math.Max(request.line, Travel.FirstLine))!, point);
        return 0;
    }

    /// <summary>Does nothing for a player who is already on his way out: he may click twice, or just as the time is over.</summary>
    private void Exit(Player player)
    {
        if (player is { IsPresent: true, Map.Instance.IsField: false })
            travel.ReturnToField(player);
    }

    private void TellLines(Player player, C2SMapLineState request)
    {
        var answer = new S2CMapLineState { dungeon_id = request.dungeon_id };
        for (var line = Travel.FirstLine; line <= Lines; line++)
        {
            var map = maps.All.FirstOrDefault(map => map.Instance.Id == request.dungeon_id && map.Line == line);
            answer.hcounts.Add(new PkgMapLineState { line = line, count = (uint)(map?.Players.Count ?? 0) });
        }
        player.Send(answer);
    }

    /// <summary>A row of <c>data_hang</c> names places after tags of the level, like "monster_103". The request counts them from 1.</summary>
    private ushort TellHuntingGround(Player player, C2SMapGetHangPos request)
    {
        // An unknown row and a row without places are refused alike, so at least one place exists
        // below.
        if (file.Find("data_hang", "oid", request.data_id) is not { } row || row.Texts("pos") is not { Length: > 0 } places)
            return ErrorCode.ERR_BAD_REQUEST;

        var instance = tables.Instances[row.Id("dungeon")];
        // Numbers out of range go to the nearest end: of three places, 0 gives the first and 9 the
        // third.
        var place = places[Math.Clamp(request.nth_pos, 1, places.Length) - 1];
        // The part after the last underscore is the tag's number, so "monster_103" looks for tag
        // 103.
        if (stages.Of(instance)?.Find(LevelNode.Tag, (uint)TableRow.NumberOf(place.Split('_')[^1])) is not { } tag)
            return ErrorCode.ERR_MWAR_NOT_EXIST;

        // A player who is already in that instance is kept on his own line.
        var line = player.Map?.Instance == instance ? player.Map.Line : Travel.FirstLine;
        player.Send(new S2CMapGetHangPos { dungeon_id = instance.Id, line_id = line, pos = tag.Position.ToWire() });
        return 0;
    }
}
