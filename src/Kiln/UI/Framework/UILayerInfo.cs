using Hearth;

namespace zr.ui.wui;

/// <summary>Sorting orders of one layer: fixed places from the window table, and a stack for all other windows.</summary>
[ScriptVisible]
public class UILayerInfo
{
    /// <summary>Ranges of the fixed places in the window table, below and above the stack.</summary>
    public const int STATIC_CONFIG_BOTTOM_START = 1;
    public const int STATIC_CONFIG_BOTTOM_END = 100;
    public const int STATIC_CONFIG_TOP_START = 800;
    public const int STATIC_CONFIG_TOP_END = 1000;

    /// <summary>Orders between two windows of the stack, for objects that a window sorts by itself.</summary>
    public const int DYN_INTERN = 20;

    public const int LEFT_MARGIN = 50;
    public const int RIGHT_MARGIN = 950;
    public const int STATIC_TOP_START = 600;
    public const int STATIC_TOP_END = 800;
    public const int STATIC_BOTTOM_START = 50;
    public const int STATIC_BOTTOM_END = 250;
    public const int DYNAMIC_START = 200;
    public const int DYNAMIC_END = 500;

    private const int OrdersOfLayer = 1000;

    /// <summary>A window in the stack.</summary>
    [ScriptVisible]
    public class DynamicLayerIndexStackInfo
    {
        public int index;
        public string windowName = "";
    }

    public readonly int layerIndex;
    public readonly int layerMin;
    public readonly int layerMax;
    public readonly int layerStaticTopMin;
    public readonly int layerStaticTopMax;
    public readonly int layerStaticBottomMin;
    public readonly int layerStaticBottomMax;
    public readonly int layerDynMin;
    public readonly int layerDynMax;
    public readonly UIType type;
    public readonly float planeDistance;

    /// <summary>The topmost window is last.</summary>
    public readonly List<DynamicLayerIndexStackInfo> dynLayerStack = [];

    public UILayerInfo(int index, UIType type, float planeDistance)
    {
        var first = index * OrdersOfLayer;
        layerIndex = index;
        layerMin = first + LEFT_MARGIN;
        layerMax = first + RIGHT_MARGIN;
        layerStaticTopMin = first + STATIC_TOP_START;
        layerStaticTopMax = first + STATIC_TOP_END;
        layerStaticBottomMin = first + STATIC_BOTTOM_START;
        layerStaticBottomMax = first + STATIC_BOTTOM_END;
        layerDynMin = first + DYNAMIC_START;
        layerDynMax = first + DYNAMIC_END;
        this.type = type;
        this.planeDistance = planeDistance;
    }

    /// <summary>Sorting order of a fixed place; -1 if the number is not a place.</summary>
    public int GetStaticLayerIndex(int config_index)
    {
        switch (config_index)
        {
            case -1:
                return -1;
            case >= STATIC_CONFIG_BOTTOM_START and <= STATIC_CONFIG_BOTTOM_END:
                return layerStaticBottomMin + config_index;
            case >= STATIC_CONFIG_TOP_START and <= STATIC_CONFIG_TOP_END:
                return layerStaticTopMin + config_index - STATIC_CONFIG_TOP_START + 1;
            default:
                GameDebug.LogError("UI层级配置错误:" + config_index);
                return -1;
        }
    }

    /// <summary>Brings a window to the top of the stack.</summary>
    /// <returns>The window's sorting order; a fixed one stays as it is.</returns>
    public int GetNewDynamicLayerIndex(UIBaseWindow win)
    {
        if (win.staticLayerIndex != -1)
            return win.staticLayerIndex;

        var entry = GetDynLayerInfo(win.mWndName);
        if (entry is not null && entry == dynLayerStack[^1])
            return entry.index;

        entry ??= new DynamicLayerIndexStackInfo { windowName = win.mWndName };
        var top = dynLayerStack.Count == 0 ? layerDynMin - DYN_INTERN : dynLayerStack[^1].index;
        dynLayerStack.Remove(entry);
        dynLayerStack.Add(entry);
        entry.index = top + DYN_INTERN;
        return entry.index;
    }

    /// <summary>Numbers the stack anew from its lowest order; very many windows move closer together.</summary>
    public void Renumber()
    {
        var step = Math.Clamp((layerMax - layerDynMin) / (dynLayerStack.Count + 1), 1, DYN_INTERN);
        for (var i = 0; i < dynLayerStack.Count; i++)
            dynLayerStack[i].index = layerDynMin + i * step;
    }

    public DynamicLayerIndexStackInfo? GetDynLayerInfo(string wndName)
    {
        foreach (var entry in dynLayerStack)
            if (entry.windowName == wndName)
                return entry;
        return null;
    }

    public void RemoveDynamicLayerIndex(UIBaseWindow win)
    {
        if (win.staticLayerIndex == -1 && GetDynLayerInfo(win.mWndName) is { } entry)
            dynLayerStack.Remove(entry);
    }
}
