/*
 * Builds a camera, a player and an audio source on its own object, then prepares the film;
 * playback begins only when the player reports that it is prepared.
 */
using Hearth;

namespace zr;

/// <summary>Plays the film at the program's start, on top of everything else.</summary>
public class SplashVideo : Behaviour
{
    private const float CameraDepth = 10;

    public VideoPlayer? player;
    public Camera? cameraVideo;

    protected override void OnStart()
    {
        GameDebug.Log(" VideoPlayer Start" + Application.Clock.RealTime);
        cameraVideo = SceneObject.AddComponent<Camera>();
        (cameraVideo.Clear, cameraVideo.Depth) = (CameraClear.DepthOnly, CameraDepth);

        player = SceneObject.AddComponent<VideoPlayer>();
        (player.PlayOnCreation, player.Url) = (false, $"file://{Application.Folders.Packaged}/video.mp4");
        (player.TargetCamera, player.AudioTarget) = (cameraVideo, SceneObject.AddComponent<AudioSource>());
        // Subscribed before Prepare, so the event cannot come too early to be heard.
        player.Prepared += OnPrepared;
        player.Prepare();
    }

    private static void OnPrepared(VideoPlayer prepared)
    {
        GameDebug.Log(" VideoPlayer prepareCompleted" + Application.Clock.RealTime);
        prepared.Play();
    }
}
