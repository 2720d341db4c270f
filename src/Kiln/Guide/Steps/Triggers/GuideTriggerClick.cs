using Hearth;

namespace Guide.Trigger;

/// <summary>A click on the widget at a path, or anywhere on the mask round it.</summary>
[ScriptVisible]
public sealed class GuideTriggerClick : ITrigger
{
    /// <summary>Marks a rectangle that is only looked at, and takes no hits.</summary>
    private const string RegionTag = "GuideRegion";

    /// <summary>Empty for a mask without a target.</summary>
    public string WidgetPath = "";

    public GuideTriggerClick(int type, string param) : base(type) => Init(param);

    public override void Init(string param) => WidgetPath = param;

    public override bool TryToStartUp()
    {
        if (!IsMainUIReady())
            return false;

        var target = Guides.GetWidgetByPath(WidgetPath);
        if (!string.IsNullOrEmpty(WidgetPath) && !IsVisible(target))
            return false;
        AskForClick(target);
        return true;
    }

    private static bool IsVisible(SceneObject? target) => target is { Tag: RegionTag } ? target.ActiveInHierarchy : Guides.IsWidgetVisible(target);
}
