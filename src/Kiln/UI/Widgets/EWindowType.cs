namespace zr.ui;

/// <summary>Which buttons a message box has.</summary>
public enum EWindowType
{
    WT_OK = 3,

    /// <summary>OK only; neither a close button nor a tap beside it ends the box.</summary>
    WT_OK_DisableCloseBtn = 10,
}
