using Hearth;

/// <summary>Shows or hides its object by the kind of the current instance.</summary>
public partial class UIVisibleControlComponent : Behaviour
{
    public static void UpdateVisibleState()
    {
    }
}
