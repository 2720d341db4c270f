using Hearth;
using zr;
using zr.ui.wui;

namespace Guide;

/// <summary>Finds the buttons of systems on the main display, for the guides.</summary>
internal static class SystemButtons
{
    public static DBSysConfig.ESysBtnPos? PlaceOf(uint sysId) => DBSysConfig.Instance?.GetConfigById(sysId)?.Pos;

    /// <summary>The object of the system's button control, visible or not.</summary>
    public static SceneObject? Find(uint sysId) =>
        UIHelper.GetMainUISysBtnBySysId(sysId)?.Btn is { } button && button.IsAlive() ? button.SceneObject : null;
}
