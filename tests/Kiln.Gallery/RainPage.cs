using System.Collections;
using Hearth;
using zr;

namespace Kiln.Gallery;

/// <summary>Runs the game that the Korean edition offers during its first download, as the start-up does.</summary>
internal static class RainPage
{
    private const float DownloadSeconds = 60;

    public static IEnumerator Show()
    {
        var (games, screen) = (MiniGameManager.Instance, Overlay.Create());
        (var region, Const.Region) = (Const.Region, RegionType.KOREA);
        var hasBegun = games.StartGame(screen);
        Const.Region = region;
        if (hasBegun)
        {
            while (!games.IsReady)
                yield return null;
            games.Run();
            yield return new WaitForSeconds(DownloadSeconds);
            games.EndGame();
        }

        EngineObject.Destroy(screen.SceneObject);
    }
}
