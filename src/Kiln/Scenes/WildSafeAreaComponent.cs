/*
 * Keeps a player's safe-area flag in step with a trigger volume: entering sets it, leaving clears
 * it. Both events go through Mark, which shows the tip only to the local player.
 */
using Hearth;
using zr;

/// <summary>A volume on a field map inside which players cannot be attacked.</summary>
public class WildSafeAreaComponent : Behaviour
{
    protected override void OnCreated() => SceneObject.Layer = Layers.IgnoreRaycast;

    protected override void OnTriggerEntered(Collider other) => Mark(other, true, "CODE_TEXT_LOCALIZATION_44");

    protected override void OnTriggerLeft(Collider other) => Mark(other, false, "CODE_TEXT_LOCALIZATION_45");

    private static void Mark(Collider other, bool isInside, string tipKey)
    {
        // A collider on the player layer without a bound player actor is ignored too.
        if (other.SceneObject.Layer != Layers.Player
            || ActorHelper.GetActorComp(other.SceneObject)?.BindActor is not { UnitType: EUnitType.UNITTYPE_PLAYER } player)
            return;
        player.IsInSafeArea = isInside;
        if (player.IsLocalPlayer)
            UINotice.Tip(tipKey);
    }
}
