using Hearth;

namespace zr.ui;

/// <summary>Lets slots take over the buttons of their templates.</summary>
internal static class SlotButtons
{
    /// <summary>Makes the handler the button's only listener.</summary>
    public static Button? Answering(this Button? button, Action handler)
    {
        button?.Clicked.RemoveAll();
        button?.Clicked.Add(handler);
        return button;
    }
}
