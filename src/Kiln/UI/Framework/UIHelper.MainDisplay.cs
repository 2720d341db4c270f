using Hearth;

namespace zr.ui.wui;

/// <summary>Finds and creates the buttons of systems on the main display, while it is shown.</summary>
public static partial class UIHelper
{
    /// <summary>Null while the main display is not shown.</summary>
    internal static UIMainMapSysOpenBehaviour? SystemButtons =>
        UIManager.Instance.GetWindow(GlobalConfig.MainPanel)?.GetBehaviour(nameof(UIMainMapSysOpenBehaviour)) as UIMainMapSysOpenBehaviour;

    public static UISysConfigBtn? GetMainUISysBtnBySysId(uint sysId) =>
        SystemButtons is { } buttons && DBSysConfig.Instance?.GetConfigById(sysId) is { } system ? buttons.GetConfingBtn(system) : null;

    public static UISysConfigBtn? CreateMainUISysBtnBySysId(uint sysId, Transform? parent, uint sortIndex) =>
        parent is not null && SystemButtons is { } buttons && DBSysConfig.Instance?.GetConfigById(sysId) is { } system
            ? buttons.CreateConfigBtn(system, parent, sortIndex)
            : null;
}
