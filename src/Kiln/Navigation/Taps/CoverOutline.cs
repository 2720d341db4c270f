using System.Collections;
using Hearth;

namespace zr;

/// <summary>Outlines the local player and the mount for as long as scenery covers them.</summary>
internal sealed class CoverOutline
{
    private const float Seconds = 3600;

    private Routine? _waiting;

    private static Actor? Player => Game.Instance.GetLocalPlayer();

    public void OnCoverStateChange(CEventBaseArgs? args)
    {
        if (Player is not { } player)
            return;
        StopWaiting();
        if (args?.arg is true)
        {
            _waiting = MainGame.HeartBehavior?.StartRoutine(OutlineWhenLoaded());
            return;
        }

        player.m_MatEffectCtrl?.RemoveEffectMat(MaterialEffectCtrl.MAT_TYPE.OUTLING);
        player.mRideCtrl?.Rider?.m_MatEffectCtrl?.RemoveEffectMat(MaterialEffectCtrl.MAT_TYPE.OUTLING);
    }

    public void StopWaiting() => _waiting?.Stop();

    /// <summary>Keeps waiting if there is no mount, since the player may mount while covered.</summary>
    private static IEnumerator OutlineWhenLoaded()
    {
        while (Player is not { IsResLoaded: true })
            yield return null;
        Outline(Player);
        while (Player?.mRideCtrl?.Rider is not { IsResLoaded: true })
            yield return null;
        Outline(Player.mRideCtrl.Rider);
    }

    private static void Outline(Actor actor) =>
        actor.m_MatEffectCtrl?.AddEffectMat(Seconds, MaterialEffectCtrl.MAT_TYPE.OUTLING, MaterialEffectCtrl.Priority.OUTLING);
}
