using System.Collections;
using Hearth;
using zr;

namespace Kiln.Gallery;

/// <summary>Shows the two films, which the sample world never shows. Without the program "ffmpeg", each only logs a line.</summary>
internal static class FilmsPage
{
    private const float SplashSeconds = 5.5f;

    private static Transform? _screen;

    /// <summary>Loops the film until it is tapped and skipped.</summary>
    public static void ShowLoadingFilm()
    {
        if (!_screen.IsAlive())
            _screen = Overlay.Create();

        // Only the Korean edition shows this film.
        (var region, Const.Region) = (Const.Region, RegionType.KOREA);
        if (VideoMovieManager.Instance.InitVideo(_screen))
            VideoMovieManager.Instance.Play();
        Const.Region = region;
    }

    public static IEnumerator ShowSplash()
    {
        var splash = new SceneObject("video").AddComponent<SplashVideo>();
        yield return new WaitForSeconds(SplashSeconds);
        EngineObject.Destroy(splash.SceneObject);
    }
}
