using Hearth;

namespace zr.ui.wui;

/// <summary>The part of the main display that has the buttons of the game's systems. Not built yet.</summary>
[ScriptVisible]
public partial class UIMainMapSysOpenBehaviour : IUIBehaviour
{
    /// <summary>None for a system without a button.</summary>
    public UISysConfigBtn? GetConfingBtn(DBSysConfig.SysConfig system) => null;

    /// <summary>A further button for a system, below a parent.</summary>
    public UISysConfigBtn? CreateConfigBtn(DBSysConfig.SysConfig system, Transform parent, uint sortIndex) => null;
}
