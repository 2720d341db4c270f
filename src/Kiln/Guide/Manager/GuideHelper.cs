using Hearth;

namespace zr;

/// <summary>Answers the scripts' questions about the guide table.</summary>
[ScriptVisible]
public static class GuideHelper
{
    public static bool GetIsGuideMainTaskWhenFinishAndReturnMainWnd(uint guideId) =>
        DBManager.Instance.GetDB<DBGuide>()?.GetGuideById(guideId) is { GuideMainTaskWhenFinishAndReturnMainWnd: true };
}
