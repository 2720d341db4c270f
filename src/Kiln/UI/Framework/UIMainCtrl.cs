using Hearth;

namespace zr.ui.wui;

/// <summary>The root of the interface: its cameras, layers and the loading of window templates.</summary>
public partial class UIMainCtrl : Behaviour
{
    public static Camera? MainCam { get; protected set; }
}
