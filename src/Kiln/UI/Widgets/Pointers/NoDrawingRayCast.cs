using Hearth;

namespace zr.ui.wui;

/// <summary>Takes presses on its rectangle and draws nothing.</summary>
[ScriptVisible]
public class NoDrawingRayCast : TouchArea
{
}
