using Hearth;

/// <summary>Small operations on interface objects, and the sound of the interface.</summary>
public static partial class WUITools
{
    public static float soundVolume { get; set; } = 1;

    public static bool Mute { get; set; }
}
