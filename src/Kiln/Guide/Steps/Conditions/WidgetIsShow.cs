using Hearth;
using zr;
using zr.ui.wui;

namespace Guide.Condition;

/// <summary>Holds when two checks in a row have found the widget at a path visible. From then on, a click on it finishes the step.</summary>
[ScriptVisible]
public sealed class WidgetIsShow : ICondition
{
    /// <summary>May say what the widget must show; see <see cref="GuideManager.MatchComponent"/>.</summary>
    public string WidgetPath = "";

    private bool _wasSeen;

    public WidgetIsShow(int type, string param) : base(type) => Init(param);

    private static GuideManager Guides => GuideManager.Instance;

    public override void Init(string param) => WidgetPath = param;

    public override bool IsAchieve(Step step)
    {
        var (widget, wasSeen) = (Guides.GetWidgetByPath(WidgetPath), _wasSeen);
        var isVisible = step.DisplayType == EDisplayType.Region ? IsRegionVisible(widget) : Guides.IsWidgetVisible(widget);
        _wasSeen = isVisible && Guides.MatchComponent(widget, WidgetPath);
        if (!_wasSeen || !wasSeen)
            return false;

        UIFinishGuideBtn.AddTo(widget!, step);
        return true;
    }

    /// <summary>A region takes hits only during this test.</summary>
    private static bool IsRegionVisible(SceneObject? region)
    {
        if (region is not { ActiveInHierarchy: true })
            return false;

        var area = region.GetOrAddComponent<NoDrawingRayCast>();
        area.RaycastTarget = true;
        var isVisible = Guides.IsWidgetVisible(region);
        area.RaycastTarget = false;
        return isVisible;
    }
}
