/*
 * Sums up in one line how the client stands: the scene, the hero's place, the numbers of his
 * nested states, such flags as hold, and the open windows. At joins the parts and drops the empty
 * ones, with StateOf and WindowsOf supplying theirs. The line goes into the log of a story and
 * into the details of faults, not into their causes.
 */
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
using zr;

namespace Kiln.Chance;

/// <summary>Puts what a player would see at a glance into one line.</summary>
internal static class Glance
{
    /// <summary>
    /// Everything after "nobody" reads through the hero, so a hero without a Trans is sorted out
    /// first. The server's place is added when it is more than 1 away on the ground.
    /// </summary>
    public static string At(WorldGame game) => Hands.Hero is not { Trans: not null } hero ? $"nobody {WindowsOf()}" : string.Join(' ', new[]
    {
        $"{SceneHelp.Instance.CurSceneID} {hero.Position:0.00} {StateOf(hero)}",
        game.IsInPlay ? "" : "not in play",
        hero.IsDead() ? "dead" : "",
        hero.InBattleStatus ? "in battle" : "",
        hero.ActorMachine!.IsClimbing ? "climbs" : "",
        hero.mRideCtrl!.IsRiding() ? "rides" : hero.mRideCtrl.IsLoadingRide() ? "gets up" : "",
        TargetPathManager.Instance.IsNavigating ? "led" : "",
        InstanceManager.Instance.IsAutoFighting ? "auto-fight" : "",
        GameInput.Instance.GetEnableInput() ? "" : "input off",
        GameInput.Instance.AcceptInput ? "" : "keys off",
        NetReconnect.Instance.IsReconnect ? "reconnects" : "",
        game.ServerPlayer is { } known && known.Position.DistanceTo(new(hero.Position.X, hero.Position.Z)) > 1 ? $"for the server at {known.Position}" : "",
        WindowsOf(),
    }.Where(part => part.Length > 0));

    /// <summary>The numbers of a figure's states, the outermost first.</summary>
    public static string StateOf(Actor figure)
    {
        var ids = new List<uint>();
        // Goes inwards from child to child: a state 3 with a child 7 gives "state 3/7". A figure
        // without a machine gives no numbers.
        for (var state = figure.FSM?.GetCurState(); state != null; state = state.GetChild())
            ids.Add(state.GetID());
        return "state " + string.Join('/', ids);
    }

    private static string WindowsOf() => $"[{string.Join(' ', Hands.Windows.Select(window => window.mWndName))}]";
}
