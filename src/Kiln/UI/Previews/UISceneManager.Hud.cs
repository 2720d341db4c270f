using Hearth;
using zr.ui.wui;

/// <remarks>The main display and the world's fog are hidden while a backdrop is drawn.</remarks>
public partial class UISceneManager
{
    private CanvasGroup? _hud;
    private bool _isHudShown = true;

    /// <summary>The surroundings whose fog was switched off; null if there was no fog.</summary>
    private Surroundings? _cleared;

    public void HideHUD()
    {
        if (_isHudShown)
            SwitchHud(false);
    }

    public void ShowHUD()
    {
        if (!_isHudShown && !IsHaveSceneRendering())
            SwitchHud(true);
    }

    public void ForceCheckHUDHideState()
    {
        if (IsHaveSceneRendering())
            SwitchHud(false);
    }

    private void FindHud()
    {
        if (!_hud.IsAlive())
            _hud = UIManager.Instance.MainCtrl?.HudRoot?.GetComponent<CanvasGroup>();
    }

    private void SwitchHud(bool on)
    {
        if (!_hud.IsAlive())
            return;
        _isHudShown = on;
        _hud.Alpha = on ? 1 : 0;
        UIManager.Instance.GetWindow(nameof(UIHudActorWindow))?.mUIObject?.SetActive(on);
        if (on)
        {
            _cleared?.Fog = true;
            _cleared = null;
        }
        else if (Application.Scenes.Active.Surroundings is { Fog: true } foggy)
        {
            (_cleared, foggy.Fog) = (foggy, false);
        }
    }
}
