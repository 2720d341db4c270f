/*
 * Keeps the edition in mutable static fields and works out the build folder, browser choice and
 * quit behaviour from PCReleaseChannel at each read, so a change of channel takes effect at once.
 */
namespace zr;

/// <summary>Which desktop edition of the client this is, if any.</summary>
public static partial class Const
{
    public static PCReleaseChannelType PCReleaseChannel = PCReleaseChannelType.NotPCRelease;
    public static bool IsPCRelease;
    public static bool IsPCReleaseTest;

    /// <summary>Payments go to the channel's sandbox.</summary>
    public static bool IsSandBox;

    /// <summary>
    /// The enum member's name becomes the suffix, underscore included: Steam gives "win32_Steam"
    /// and _360 gives "win32__360", so renaming a member moves the path.
    /// </summary>
    public static string PCReleaseBuildPath =>
        PCReleaseChannel == PCReleaseChannelType.NotPCRelease ? "win32" : "win32_" + PCReleaseChannel;

    public static bool UseEmbeddedBrowser =>
        PCReleaseChannel is PCReleaseChannelType._Nimbo or PCReleaseChannelType._360 or PCReleaseChannelType._360_2;

    public static bool CanCancelQuitGame => isOnQQGame;

    public static bool isOnQQGame => PCReleaseChannel is PCReleaseChannelType.QQGame or PCReleaseChannelType._Nimbo;

    /// <summary>
    /// Called by Reset; the values must match the field initializers above.
    /// </summary>
    private static void ResetEdition()
    {
        PCReleaseChannel = PCReleaseChannelType.NotPCRelease;
        IsPCRelease = IsPCReleaseTest = IsSandBox = false;
    }
}
