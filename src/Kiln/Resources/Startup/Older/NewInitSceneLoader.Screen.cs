/*
 * Sets the window size by release channel and leads straight into the patch, with a callback that
 * prepares a film if the reply says yes.
 */
using System.Collections;
using Corvid;
using Hearth;
using zr;
using static Corvid.DeviceInfoUtil;

namespace KilnFirstPass;

/// <summary>Window sizes of the desktop editions, and a film at the start; the current start-up uses neither.</summary>
public sealed partial class NewInitSceneLoader
{
    private bool _hasMovie;

    public void SetPCScreenResolution()
    {
        var (width, height) = Const.PCReleaseChannel switch
        {
            PCReleaseChannelType.Steam => (1600, 900),
            PCReleaseChannelType._Nimbo => (GetSystemResolution(SM_CXFULLSCREEN), GetSystemResolution(SM_CYFULLSCREEN)),
            _ => (1280, 720),
        };
        // Sizes taken from the system apply only if both are positive; otherwise the resolution
        // stays as it is.
        if (width > 0 && height > 0)
            Application.Screen.SetResolution(width, height);
        if (Const.PCReleaseChannel == PCReleaseChannelType._Nimbo)
            ShowWindowEx(FlashWin.GetProcessWnd(), SW_SHOWMAXIMIZED);
    }

    public bool IsVideoMoviePlatform() => false;

    public bool IsMiniGamePlatform() => IsKoreanMiniGamePlatform() || IsSeaMiniGamePlatform();

    public IEnumerator CoCheckStartVideoMovie()
    {
        // No film is checked for or played here; the routine ends when Patch does.
        yield return StartRoutine(Patch());
    }

    /// <summary>
    /// InitVideo runs only after a positive reply, because &amp;&amp; stops at the first false;
    /// _hasMovie needs both.
    /// </summary>
    public void OnCheckOpenVideoMovie(string url, string? error, string reply, object? userData) =>
        _hasMovie = IsYes(error, reply) && VideoMovieManager.Instance.InitVideo(_canvas?.Transform.Find("VideoMovieContainer"));

    public void delete_unuse_bundles()
    {
    }

    public void InitEmbeddedBrowser()
    {
    }
}
