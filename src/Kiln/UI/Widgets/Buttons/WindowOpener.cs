using Hearth;
using zr.ui.wui;

namespace Kiln;

/// <summary>Makes its object's button open a window over the current ones.</summary>
public sealed class WindowOpener : Behaviour
{
    [Stored] public string Window = "";

    protected override void OnCreated() => GetComponent<Button>()?.Clicked.Add(() => UIManager.Instance.ShowWindow(Window));
}
