/*
 * Checks the film manager, the splash film and the bare player by what they really decode.
 * Decoding takes a varying time, so the tests wait with StepUntil for a telling colour at a fixed
 * pixel. Films of the manager follow one path: set the region, call InitVideo on the container,
 * then Play. The container starts empty for each test, and Player searches it on every access,
 * because the player appears there only later.
 */
using System.Numerics;
using Hearth;
using Kiln.Play.Tests.Windows;
using zr;

namespace Kiln.Play.Tests.CutScenes;

/// <summary>The packed film, through the real decoder.</summary>
public sealed class FilmTests : WindowGameTest
{
    private readonly RectTransform _container;

    public FilmTests() => _container = new SceneObject("Container").AddComponent<RectTransform>();

    private static VideoMovieManager Movies => VideoMovieManager.Instance;

    private VideoPlayer Player => _container.GetComponentInChildren<VideoPlayer>(includeInactive: true)!;

    [Fact]
    public void The_loading_film_plays_in_Korea_fits_its_space_and_ends_with_two_taps()
    {
        _container.SizeDelta = new Vector2(2000, 1000);
        // This relies on the region not being Korea at the start; InitVideo then declines and the
        // same call succeeds after the change.
        Assert.False(Movies.InitVideo(_container.Transform));
        Const.Region = RegionType.KOREA;
        Assert.True(Movies.InitVideo(_container.Transform));
        Movies.Play();
        // The texture is null until a frame arrives, and the pattern then simply does not match.
        StepUntil(() => Player.Texture?.GetPixel(320, 130) is { R: > 140, B: < 110 }, "the clay never appears");
        Assert.True(_container.GetComponentInChildren<AudioSource>()!.Clip!.Length > 4);
        // The height of 1000 is the limit: at an aspect of about 1.7787 the film becomes 1778.67
        // wide, which fits into 2000.
        Assert.Equal(1778.67f, Player.Transform.Rect!.SizeDelta.X, 1);
        Assert.False(Movies.InitVideo(_container.Transform));

        var buttons = _container.GetComponentsInChildren<Button>(includeInactive: true).ToDictionary(button => button.Name);
        // The first tap only makes the skip button usable; the second one ends the film.
        Assert.False(buttons["SkipButton"].IsUsable);
        buttons["TouchButton"].Clicked.Invoke();
        Assert.True(buttons["SkipButton"].IsUsable);
        buttons["SkipButton"].Clicked.Invoke();
        Assert.Equal((false, false), (Player.IsPlaying, Player.IsUsable));
    }

    [Fact]
    public void A_film_ended_before_it_is_prepared_does_not_start()
    {
        Const.Region = RegionType.KOREA;
        Movies.InitVideo(_container.Transform);
        Movies.Play();
        // No step has run since Play, so the film ends while still unprepared. Preparing it by
        // hand then lets the late readiness arrive.
        Movies.EndPlay();
        Player.Prepare();
        StepUntil(Movies.IsReady, "the film is never prepared");
        Assert.Equal((false, false), (Player.IsPlaying, Player.IsUsable));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_splash_film_plays_once_unless_it_is_told_to_loop(bool loops)
    {
        var splash = new SceneObject("video").AddComponent<SplashVideo>();
        StepUntil(() => splash.player is { IsPlaying: true }, "the film never starts");
        var player = splash.player!;
        player.Loop = loops;
        StepUntil(() => player.Texture?.GetPixel(320, 220) is { G: > 130 } glaze && glaze.G > glaze.R, "the jar is never glazed");
        Assert.Same(splash.cameraVideo, splash.GetComponentInChildren<Canvas>()!.Camera);
        // Either the player stops, or the early clay colours return and the glazed spot is dark
        // again, which means that the film has started over.
        StepUntil(() => !player.IsPlaying || player.Texture!.GetPixel(320, 130) is { R: > 140, G: < 110 }
            && player.Texture.GetPixel(320, 220).G < 70, "nothing follows");
        Assert.Equal(loops, player.IsPlaying);
    }

    /// <summary>
    /// The cases are a missing file, plain text, and a playlist that points to the real packed film
    /// and must not be followed.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("no film at all")]
    [InlineData("#EXTM3U\n#EXT-X-TARGETDURATION:5\n#EXTINF:5,\n{0}/video.mp4\n#EXT-X-ENDLIST\n")]
    public void A_file_that_is_not_a_film_is_logged_once_and_never_prepared(string? content)
    {
        var path = Path.Join(Directory.CreateDirectory(Application.Folders.Persistent).FullName, "bad.mp4");
        if (content is not null)
            File.WriteAllText(path, string.Format(content, Application.Folders.Packaged));
        var errors = 0;
        // Only messages that name this path count, so unrelated log entries do not disturb the
        // total.
        void Count(string message, string stack, LogKind kind, bool fromMainThread) => errors += message.Contains(path) ? 1 : 0;
        Log.Written += Count;

        var player = _container.SceneObject.AddComponent<VideoPlayer>();
        player.Url = path;
        StepUntil(() => errors > 0 || player.IsPrepared, "nothing is logged");
        // Playing after the failure must neither start anything nor log a second error.
        player.Play();
        Log.Written -= Count;
        Assert.Equal((1, false, false), (errors, player.IsPrepared, player.IsPlaying));
    }
}
