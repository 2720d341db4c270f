// Global, since code in many namespaces asks the player something.
global using EWindowType = zr.ui.wui.UINoticeWindow.EWindowType;

using Hearth;

namespace zr.ui.wui;

public partial class UINoticeWindow
{
    public delegate void OkBtnClickedDelegate(object? param);
    public delegate void CancelBtnClickedDelegate(object? param);
    public delegate void OkBtnWithToggleClickedDelegate(bool toggleIsOn, object? param);
    public delegate void OnClickToggleDelegate(bool isOn);

    /// <summary>The parts of a message box, followed by their usual combinations.</summary>
    [Flags]
    [ScriptVisible]
    public enum EWindowType
    {
        /// <summary>Only code or a countdown closes the box.</summary>
        WT_No_Button = 0,
        SH_CloseBtn = 1,
        SH_OKBtn = 2,
        SH_CancelBtn = 4,

        /// <summary>Neither the close button nor a press beside the box closes it.</summary>
        SH_DisableClose = 8,
        SH_Toggle = 16,

        WT_OK = SH_CloseBtn | SH_OKBtn,
        WT_OK_Toggle = WT_OK | SH_Toggle,
        WT_Cancel = SH_CloseBtn | SH_CancelBtn,
        WT_OK_Cancel = WT_OK | SH_CancelBtn,
        WT_OK_Cancel_Toggle = WT_OK_Cancel | SH_Toggle,
        WT_OK_DisableCloseBtn = SH_OKBtn | SH_DisableClose,
        WT_Cancel_DisableCloseBtn = SH_CancelBtn | SH_DisableClose,
        WT_OK_Cancel_DisableCloseBtn = WT_OK_DisableCloseBtn | SH_CancelBtn,
    }
}
