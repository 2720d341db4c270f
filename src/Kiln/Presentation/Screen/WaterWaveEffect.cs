using System.Collections;
using Hearth;
using zr.ui.wui;

namespace zr;

/// <summary>Lets waves run over the whole screen, by switching the interface's post camera on for a while.</summary>
[ScriptVisible]
public class WaterWaveEffect : Singleton<WaterWaveEffect>
{
    private Routine? _switchOff;

    /// <summary>Begins anew if it is on already; the earlier callback then never comes.</summary>
    /// <param name="delay">Seconds for which it stays on.</param>
    /// <returns>False without a post camera; the callback has come then.</returns>
    public bool Start(float delay, Action? finishCallback = null)
    {
        if (UIMainCtrl.PostCamera is var camera && !camera.IsAlive())
        {
            finishCallback?.Invoke();
            return false;
        }
        End();
        camera.SceneObject.SetActive(true);
        _switchOff = MainGame.HeartBehavior?.StartRoutine(SwitchOff(delay, finishCallback));
        return true;
    }

    public void End()
    {
        Hide();
        _switchOff?.Stop();
        _switchOff = null;
    }

    private static void Hide()
    {
        if (UIMainCtrl.PostCamera.IsAlive())
            UIMainCtrl.PostCamera.SceneObject.SetActive(false);
    }

    private static IEnumerator SwitchOff(float delay, Action? finishCallback)
    {
        yield return new WaitForSeconds(delay);
        Hide();
        finishCallback?.Invoke();
    }
}
