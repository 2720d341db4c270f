using System.Collections;
using Hearth;
using zr.ui.wui;

namespace zr;

/// <summary>Shows waves over the whole screen, by switching on the interface's post camera for a while.</summary>
[ScriptVisible]
public class WaterWaveEffect : Singleton<WaterWaveEffect>
{
    private Routine? _switchOff;

    /// <summary>Starts again if already running; the earlier callback is then never called.</summary>
    /// <param name="delay">Length of the effect in seconds.</param>
    /// <returns>False if there is no post camera; the callback is then called at once.</returns>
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
