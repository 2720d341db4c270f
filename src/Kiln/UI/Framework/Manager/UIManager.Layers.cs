namespace zr.ui.wui;

/// <summary>The windows' sorting orders, and their canvases' distances from the camera.</summary>
public partial class UIManager
{
    public const int MIN_LAYER = 0;
    public const int MAX_LAYER = 5000;
    public const float MIN_DIS = 10;
    public const float MAX_DIS = 3000;

    private readonly Dictionary<UIType, UILayerInfo> _layers = [];

    public Dictionary<UIType, UILayerInfo> LayerInfos => _layers;

    /// <summary>Null if the type has no layer.</summary>
    public UILayerInfo? GetLayerInfo(UIType type) => _layers.GetValueOrDefault(type);

    /// <summary>Brings a window without a fixed order to the top of its layer. Hides an independent system window if another one is shown.</summary>
    public void SetWindowDynOrder(UIBaseWindow baseWin)
    {
        if (IsFalseShowSysWnd(baseWin.mWndName))
        {
            baseWin.canvasGroupAlpha = 0;
            UIBaseWindow.FireAlphaChange(baseWin.mWndName, 0);
        }
        if (baseWin.staticLayerIndex != -1 || GetLayerInfo(baseWin.WindowType) is not { } layer)
            return;
        var order = layer.GetNewDynamicLayerIndex(baseWin);
        if (order > layer.layerMax)
        {
            MoveDown(layer);
            order = layer.GetNewDynamicLayerIndex(baseWin);
        }
        baseWin.dynamicLayerIndex = order;
    }

    public void RemoveWindowDynOrder(UIBaseWindow win)
    {
        if (win.staticLayerIndex == -1)
            GetLayerInfo(win.WindowType)?.RemoveDynamicLayerIndex(win);
    }

    /// <summary>The distance of a canvas from the camera: higher orders are nearer.</summary>
    public static float GetPlaneDistance(int orderInLayer) =>
        MAX_DIS - (Math.Clamp(orderInLayer, MIN_LAYER, MAX_LAYER) * ((MAX_DIS - MIN_DIS) / MAX_LAYER) + MIN_DIS);

    private void AddLayers()
    {
        Add(new UILayerInfo(1, UIType.Hud, 11));
        Add(new UILayerInfo(2, UIType.Normal, 10));
        Add(new UILayerInfo(3, UIType.Loading, 9));
        Add(new UILayerInfo(4, UIType.Pop, 8));

        void Add(UILayerInfo layer) => _layers.Add(layer.type, layer);
    }

    /// <summary>Numbers the windows of a layer's stack anew from the lowest order, once the stack has reached the end of the layer.</summary>
    private void MoveDown(UILayerInfo layer)
    {
        layer.Renumber();
        foreach (var entry in layer.dynLayerStack)
        {
            if (GetExistingWindow(entry.windowName) is not { } window)
                continue;
            window.SetDynamicLayerIndex(entry.index);
            if (window.IsShow)
                window.SetCanvasOrderInLayer(entry.index);
        }
    }
}
