using System.Collections;
using Corvid;
using Hearth;
using zr;

namespace KilnFirstPass;

/// <summary>Window sizes of the editions for computers, and a film at the start; the present start has neither.</summary>
public sealed partial class NewInitSceneLoader
{
    private const int Width = 16, Height = 17, Maximized = 3;

    private bool _hasMovie;

    public void SetPCScreenResolution()
    {
        var (width, height) = Const.PCReleaseChannel switch
        {
            PCReleaseChannelType.Steam => (1600, 900),
            PCReleaseChannelType._Nimbo => (DeviceInfoUtil.GetSystemResolution(Width), DeviceInfoUtil.GetSystemResolution(Height)),
            _ => (1280, 720),
        };
        if (width > 0 && height > 0)
            Application.Screen.SetResolution(width, height);
        if (Const.PCReleaseChannel == PCReleaseChannelType._Nimbo)
            DeviceInfoUtil.ShowWindowEx(FlashWin.GetProcessWnd(), Maximized);
    }

    public bool IsVideoMoviePlatform() => false;

    public bool IsMiniGamePlatform() => IsKoreanMiniGamePlatform() || IsSeaMiniGamePlatform();

    public IEnumerator CoCheckStartVideoMovie()
    {
        yield return StartRoutine(Patch());
    }

    public void OnCheckOpenVideoMovie(string url, string? error, string reply, object? userData) =>
        _hasMovie = IsYes(error, reply) && VideoMovieManager.Instance.InitVideo(_canvas?.Transform.Find("VideoMovieContainer"));

    public void delete_unuse_bundles()
    {
    }

    public void InitEmbeddedBrowser()
    {
    }
}
