using Hearth;
using Kiln;
using zr.ui.wui;

// Keys that act when released while Shift is held.
public partial class DebugUI
{
    private static readonly (KeyCode Key, Color Color)[] _colorKeys =
    [
        (KeyCode.R, DebugColors.Red), (KeyCode.G, DebugColors.Green), (KeyCode.W, Color.White), (KeyCode.Y, DebugColors.Yellow),
    ];

    /// <summary>Whether tools should write the name of each window over it.</summary>
    public bool DrawWindowName;
    public Color DrawWindowNameColor = DebugColors.Yellow;

    /// <summary>Works only inside the drawing pass; others no longer see a key that matches.</summary>
    /// <param name="prekey">One of these must be held, if any are named.</param>
    public bool IsCombinationKey(KeyModifiers prekey, KeyCode postkey, GuiEventKind postkeyevent) =>
        _gui?.TakeKey(postkeyevent, postkey, prekey) ?? false;

    private bool IsShortcut(KeyCode key) => IsCombinationKey(KeyModifiers.Shift, key, GuiEventKind.KeyUp);

    private void HandleShortcuts()
    {
        if (IsShortcut(KeyCode.P))
            DrawWindowName = !DrawWindowName;
        foreach (var (key, color) in _colorKeys)
        {
            if (IsShortcut(key))
                DrawWindowNameColor = color;
        }

        if (IsShortcut(KeyCode.F1))
            UIManager.Instance.CloseAllWindow();
        else if (IsShortcut(KeyCode.F2))
            UIManager.Instance.ShowAllWindow();
        else if (IsShortcut(KeyCode.F3))
            ServerCommand.Send("#group_drop&41");
        else if (IsShortcut(KeyCode.F4))
            ServerCommand.Send("#lv_up");
        else if (IsShortcut(KeyCode.F5))
            ServerCommand.Send("#su&300");
    }
}
