using Hearth;

/// <summary>Tells the player when the device is too slow for the chosen graphics.</summary>
public partial class FPSNotice : Behaviour
{
}
