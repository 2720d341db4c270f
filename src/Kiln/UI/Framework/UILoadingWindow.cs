using Hearth;

namespace zr.ui.wui;

/// <summary>The loading screen between two scenes.</summary>
[ScriptVisible]
public partial class UILoadingWindow : Behaviour
{
    public MessageBoxUI MessageBox { get; protected set; } = null!;
}
