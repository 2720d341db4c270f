using Hearth;

namespace zr;

/// <summary>Plays films that fill the screen. Not built yet.</summary>
public partial class VideoMovieManager : Singleton<VideoMovieManager>
{
    /// <returns>False when no player could be made.</returns>
    public bool InitVideo(Transform? container) => false;

    public void EndPlay()
    {
    }
}
