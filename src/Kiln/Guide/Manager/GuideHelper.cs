using Hearth;

namespace zr;

/// <summary>What scripts ask of the guide table.</summary>
[ScriptVisible]
public static class GuideHelper
{
    public static bool GetIsGuideMainTaskWhenFinishAndReturnMainWnd(uint guideId) =>
        DBManager.Instance.GetDB<DBGuide>()?.GetGuideById(guideId) is { GuideMainTaskWhenFinishAndReturnMainWnd: true };
}
