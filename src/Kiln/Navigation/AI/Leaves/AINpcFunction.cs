/*
 * Tells a person's tree whether the local player is within view, and whether he is more than about
 * 4.5 units away (20 is a squared distance). Both ignore height and are false without a local
 * player.
 */
using zr;

/// <summary>The leaves of people's behaviour trees.</summary>
public class AINpcFunction(AIRunningProperty blackboard) : AIBaseFunction(blackboard)
{
    private const float LeftBehindSquared = 20;

    public bool ConditionIsSeeLocalPlayer() => Game.Instance.GetLocalPlayer() is { IsResLoaded: true } player
        && DistanceSquareTo(player.Position) <= RunningProperty.ViewRange * RunningProperty.ViewRange;

    public override bool ConditionIsNeedFollowPlayer() =>
        Game.Instance.GetLocalPlayer() is { } player && DistanceSquareTo(player.Position) > LeftBehindSquared;
}
