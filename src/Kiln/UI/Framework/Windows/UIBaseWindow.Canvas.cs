using Hearth;

namespace zr.ui.wui;

/// <summary>The window's place among the others, and its visibility.</summary>
public partial class UIBaseWindow
{
    /// <summary>Where closed windows are parked, so that nothing in them has to restart.</summary>
    private const float ParkedX = -1000;

    /// <summary>Fixed sorting order; -1 for a window in its layer's stack.</summary>
    public int staticLayerIndex = -1;

    /// <summary>The latest sorting order within the stack; -1 before the first.</summary>
    public int dynamicLayerIndex = -1;

    /// <summary>The window's opacity, 0 or 1.</summary>
    public int canvasGroupAlpha = 1;

    /// <summary>Order that code or a script gave the window until it closes; -1 if none.</summary>
    private int _directLayerIndex = -1;
    private bool _hasOrder;
    private Canvas? _canvas;
    private CanvasGroup? _canvasGroup;
    private OpenUISound? _openSound;

    public Canvas? GetCanvas() => _canvas.IsAlive() ? _canvas : _canvas = GetObjectCanvas();

    public void SetCanvasOrderInLayer(int order)
    {
        if (GetCanvas() is not { } canvas)
            return;
        canvas.SortingOrder = order;
        canvas.PlaneDistance = UIManager.GetPlaneDistance(order);
    }

    /// <summary>Gives the window another sorting order until it closes.</summary>
    /// <remarks>A window without a fixed order must be loaded already, and gets its usual order back when it is shown again.</remarks>
    public void SetLayerDirectIndex(int order)
    {
        _directLayerIndex = order;
        if (mUIObject.IsAlive())
            SetCanvasOrderInLayer(order);
    }

    /// <summary>Only remembers the order; the canvas keeps its own until the window is placed again.</summary>
    public void SetDynamicLayerIndex(int order) => dynamicLayerIndex = order;

    /// <param name="alpha">0 hides the window without closing it.</param>
    public void SetCanvasAlpha(int alpha)
    {
        if (!_canvasGroup.IsAlive())
            _canvasGroup = mUIObject.IsAlive() ? mUIObject.GetComponent<CanvasGroup>() : null;
        if (!_canvasGroup.IsAlive())
            return;

        canvasGroupAlpha = alpha;
        _canvasGroup.Alpha = alpha;
        SwitchEffects(alpha > 0);
        FireAlphaChange(mWndName, alpha);
    }

    public int GetCanvasAlpha()
    {
        if (_canvasGroup.IsAlive())
            return canvasGroupAlpha;
        return GetCanvas() is { Enabled: true } ? 1 : 0;
    }

    internal static void FireAlphaChange(string window, int alpha) => ClientEventMgr.Fire(
        ClientEvent.WND_CANVAS_ALPHA_CHANGE, new CEventEventParamArgs([window, alpha]));

    private Canvas? GetObjectCanvas() => mUIObject.IsAlive() ? mUIObject.GetComponent<Canvas>() : null;

    private void PlaceInLayer()
    {
        if (Manager.IsFalseShowSysWnd(mWndName))
        {
            canvasGroupAlpha = 0;
            FireAlphaChange(mWndName, 0);
        }
        else if (UIHelper.IsIndependentSysWindow(mWndName))
        {
            // The window that covered it when it was opened may have closed while it was loading.
            canvasGroupAlpha = 1;
        }
        if (!mUIObject.IsAlive())
            return;

        GetCanvas();
        SetUIActive(true);
        SceneObjectHelper.SetActive(mUIObject, true);
        SetCanvasAlpha(canvasGroupAlpha);
        if (staticLayerIndex != -1)
            SetCanvasOrderInLayer(_directLayerIndex != -1 ? _directLayerIndex : staticLayerIndex);
        else
            TakeOrderOfStack();
    }

    private void TakeOrderOfStack()
    {
        if (_hasOrder)
            Manager.SetWindowDynOrder(this);
        _hasOrder = true;
        if (dynamicLayerIndex != -1)
            SetCanvasOrderInLayer(dynamicLayerIndex);
        else if (mWndName != nameof(UILoadingWindow))
            GameDebug.LogWarning("ui dynamic layer error,wnd_name:" + mWndName);
    }

    private void SetUIActive(bool active)
    {
        if (!_canvas.IsAlive())
            return;
        _canvas.Enabled = active;
        if (active)
        {
            if (_canvas.Mode != CanvasMode.Camera)
                _canvas.Mode = CanvasMode.Camera;
        }
        else if (_canvas.Mode != CanvasMode.World)
        {
            _canvas.Mode = CanvasMode.World;
            var transform = _canvas.Transform;
            transform.LocalPosition = transform.LocalPosition with { X = ParkedX };
        }
    }

    /// <summary>Shows or hides effects, which are not part of the canvas and do not fade with it.</summary>
    private void SwitchEffects(bool active)
    {
        var effects = KilnEngine.Pool<RenderqueueComponent>.List.New();
        mUIObject!.GetComponentsInChildren(effects, includeInactive: true);
        foreach (var effect in effects)
            effect.SceneObject.SetActive(active);
        KilnEngine.Pool<RenderqueueComponent>.List.Free(effects);
    }
}
