/*
 * Moves sets of rectangles to stored anchored positions. A caller picks a set by its number or
 * asks for the default one, and the set then writes each position to its rectangle. Sets come from
 * the stored fields or are added while the program runs.
 */
using System.Numerics;
using Hearth;

/// <summary>Alternative layouts for some rectangles, chosen by number.</summary>
[ScriptVisible]
public class UIRectInfoSetting : Behaviour
{
    [ScriptVisible]
    public class RectSetting
    {
        [Stored] public RectTransform? RectTrans;
        [Stored] public Vector2 UIPosition;
    }

    [ScriptVisible]
    public class UIRectSettingCaseInfo
    {
        [Stored] public int SettingCaseId;
        [Stored] public List<RectSetting>? RectSettings = [];

        public void ExcuteAllSettings()
        {
            foreach (var setting in RectSettings ?? [])
            {
                // A rectangle that is unset or destroyed is skipped, and the others still move.
                if (setting.RectTrans.IsAlive())
                    setting.RectTrans.AnchoredPosition = setting.UIPosition;
            }
        }
    }

    [Stored] public List<UIRectSettingCaseInfo> CaseInfoList = [];
    [Stored] public UIRectSettingCaseInfo? DefaultCaseInfo;

    /// <summary>
    /// The first set with the number is used, so a later duplicate is not reached; an unknown
    /// number changes nothing.
    /// </summary>
    public void SetUsingCaseId(int id) => CaseInfoList.Find(info => info.SettingCaseId == id)?.ExcuteAllSettings();

    public void ResetToDefault() => DefaultCaseInfo?.ExcuteAllSettings();

    public void AddNewCaseInfo(UIRectSettingCaseInfo info) => CaseInfoList.Add(info);

    public void AddDefaultSetting(RectSetting setting)
    {
        DefaultCaseInfo ??= new UIRectSettingCaseInfo();
        (DefaultCaseInfo.RectSettings ??= []).Add(setting);
    }
}
