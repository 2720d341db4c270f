using Hearth;
using zr.ui.wui;

namespace Kiln;

/// <summary>Lets the button beside it open a window over the current ones.</summary>
public sealed class WindowOpener : Behaviour
{
    [Stored] public string Window = "";

    protected override void OnCreated() => GetComponent<Button>()?.Clicked.Add(() => UIManager.Instance.ShowWindow(Window));
}
