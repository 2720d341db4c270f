using Net;

namespace Kiln.Sample.Server;

/// <summary>Module 14: walking, teleports, looking at others, and gathering.</summary>
public sealed class UnitMessages(Movement movement, Gathering gathering, Tables tables) : MessageModule
{
    public override int Number => 14;

    public override void Register(MessageRouter router)
    {
        router.On<C2SNwarMove>((player, request) => movement.Walk(player, request.move));
        router.On<C2SNwarSlide>((player, request) => movement.Walk(player, request.slide));
        router.On<C2SNwarMoveStop>((player, request) => movement.Stop(player, request.stop));
        router.On<C2SNwarFly>(Fly);
        router.On<C2SNwarLook>(Look);
        router.On<C2SNwarLookFix>(ShowAgain);
        router.On<C2SNwarBarReadStart>((player, request) => gathering.Start(player, request.bar_id));
        router.On<C2SNwarBarReadAbort>((player, _) => Gathering.Abort(player));
        router.On<C2SNwarBarReadFinish>((player, request) => gathering.Finish(player, request.bar_id));
    }

    /// <summary>A client may place its player freely only where new roles begin.</summary>
    private void Fly(Player player, C2SNwarFly request)
    {
        if (!player.CanAct || request.stop is not { pos: { } pos } || request.stop.id != player.Uuid)
            return;

        var map = player.Map!;
        if (map.Instance.Id == tables.Id("GAME_BORN_DUNGEON") && map.Grid.IsNearlyFree(pos.ToPoint()))
            movement.Teleport(player, pos.ToPoint());
        else
            movement.PutBack(player);
    }

    /// <summary>Sends the requested briefs: the player's own, and those of players in his view.</summary>
    private static void Look(Player player, C2SNwarLook request)
    {
        foreach (var uuid in request.uuids.Distinct())
        {
            if (player.Map?.Find(uuid) is Player other && (other == player || player.Seen.Contains(other)))
                player.ShowSelf(new S2CNwarLook { brief = other.CurrentBrief() });
        }
    }

    /// <summary>Answers a client whose player was hit by a unit that the client does not know.</summary>
    private static void ShowAgain(Player player, C2SNwarLookFix request)
    {
        if (player.Map?.Find(request.uuid) is { IsAlive: true } unit && player.Seen.Contains(unit))
            player.ShowSelf(unit.Appearance());
    }
}
