/*
 * Checks a component that loads a picture from the web into the RawImage on its object and keeps a
 * copy on disk. The constructor gives each test its own server, object and loader. Tests call
 * LoadImage, step frames until the result shows, and then look at the texture, the cache folder
 * and the requests the server has seen. Answers arrive while frames run, so waiting goes through
 * StepUntil, and server delays force a certain order.
 */
using Hearth;
using KilnEngine;

namespace Kiln.Tests.Foundation;

/// <summary>Pictures from the web and their copies on disk.</summary>
public sealed class WebImageTests : GameTest
{
    private readonly WebServer _server = new();
    private readonly SceneObject _object;
    private readonly RawImage _image;
    private readonly WWWLoadImage _loader;

    public WebImageTests()
    {
        new SceneObject("Core").AddComponent<ResourceLoader>();
        _object = new SceneObject("picture");
        _server.Contents["/a/red.png"] = Picture(new Color32(255, 0, 0));
        // Same file name as the red picture but another folder and colour, which reveals whether a
        // picture came from the server or from the copy.
        _server.Contents["/b/red.png"] = Picture(new Color32(0, 0, 255));
        _image = _object.AddComponent<RawImage>();
        _loader = _object.AddComponent<WWWLoadImage>();
    }

    private static string Cache => PQOSManager.getOSBridge().getGameResPath() + "ImageCache/";

    public override void Dispose()
    {
        _server.Dispose();
        base.Dispose();
    }

    [Fact]
    public void A_picture_is_fetched_once_and_then_read_from_its_copy()
    {
        _loader.LoadImage(_server.Address + "a/red.png", bInitHide: true);
        // Hidden at once and shown again when the picture is there, which makes ActiveSelf the
        // signal to wait for.
        Assert.False(_object.ActiveSelf);
        StepUntil(() => _object.ActiveSelf);
        Assert.Equal(("red", new Color32(255, 0, 0)), (_image.Texture!.Name, _image.Texture.GetPixel(0, 0)));

        var other = new SceneObject("other");
        var second = other.AddComponent<RawImage>();
        other.AddComponent<WWWLoadImage>().LoadImage(_server.Address + "b/red.png", bInitHide: false);
        StepUntil(() => second.Texture != null);
        // The copy is found by file name alone, so the address under /b/ yields the red picture
        // and the server sees no second request.
        Assert.Equal(new Color32(255, 0, 0), second.Texture!.GetPixel(0, 0));
        Assert.Single(_server.Bodies);
    }

    [Fact]
    public void A_picture_whose_copy_cannot_be_kept_is_shown()
    {
        // A folder where the copy would be written.
        Directory.CreateDirectory(Cache + "red.png.new");
        _loader.LoadImage(_server.Address + "a/red.png", bInitHide: true);
        StepUntil(() => _object.ActiveSelf);
        // The failed write is logged once, but the downloaded picture is used all the same.
        Assert.Single(Errors);
    }

    [Fact]
    public void Old_copies_are_deleted()
    {
        File.WriteAllText(Cache + "old.png", "");
        File.WriteAllText(Cache + "new.png", "");
        File.SetLastWriteTimeUtc(Cache + "old.png", DateTime.UtcNow.AddDays(-8));
        // Adding a loader clears the folder at once. The one from the constructor ran before these
        // files existed, so a second is needed.
        new SceneObject("other").AddComponent<WWWLoadImage>();
        Assert.Equal(["new.png"], Directory.GetFiles(Cache).Select(Path.GetFileName));
    }

    /// <summary>
    /// The name is the last part of the path without extension and query, with characters unfit for
    /// files replaced by an underscore. The first ? comes before ".png" and so counts as part of
    /// the name. Without an extension or a name the result is empty.
    /// </summary>
    [Theory]
    [InlineData("http://h/a/red.png", "red")]
    [InlineData("http://h/a/r:e?d.png?x=1", "r_e_d")]
    [InlineData("http://h.org/a/red", "")]
    [InlineData("http://h/a/.png", "")]
    public void File_names_come_from_the_address(string address, string name) => Assert.Equal(name, _loader.GetFileName(address));

    [Fact]
    public void Failed_downloads_change_nothing()
    {
        // Neither address gives a file name, so both fail at once with an error and no request,
        // which is why two requests are awaited below.
        _loader.LoadImage("", false);
        _loader.LoadImage(_server.Address + "nothing", false);
        Assert.Equal(2, Errors.Count);
        // The server answers this path with plain text and status 200, so the download succeeds
        // but holds no picture.
        _loader.LoadImage(_server.Address + "text.png", false);

        // An error reply whose page is a picture.
        _server.Contents["/bad.png"] = Picture(new Color32(0, 255, 0));
        _loader.LoadImage(_server.Address + "bad.png", false);
        StepUntil(() => _server.Bodies.Count == 2);

        // This picture arrives long after the others.
        _server.Delays["/a/red.png"] = TimeSpan.FromSeconds(0.2);
        _loader.LoadImage(_server.Address + "a/red.png", false);
        StepUntil(() => _image.Texture != null);
        Assert.Equal("red", _image.Texture!.Name);
        // Had a failed reply been kept, its file would be here beside red.png.
        Assert.Equal(["red.png"], Directory.GetFiles(Cache).Select(Path.GetFileName));
    }

    [Fact]
    public void A_damaged_copy_is_fetched_again()
    {
        File.WriteAllText(Cache + "red.png", "damaged");
        _loader.LoadImage(_server.Address + "a/red.png", bInitHide: true);
        // The damaged file has to go before the second request, which would otherwise meet it
        // again.
        StepUntil(() => !File.Exists(Cache + "red.png"));
        _loader.LoadImage(_server.Address + "a/red.png", bInitHide: true);
        StepUntil(() => _object.ActiveSelf);
    }

    [Fact]
    public void The_picture_requested_last_stays()
    {
        _server.Contents["/blue.png"] = Picture(new Color32(0, 0, 255));
        _server.Delays["/a/red.png"] = TimeSpan.FromSeconds(0.3);
        _loader.LoadImage(_server.Address + "a/red.png", bInitHide: true);
        _loader.LoadImage(_server.Address + "blue.png", bInitHide: false);
        // The file red.png proves that the late first answer has arrived. The extra frame after it
        // gives that answer a chance to replace the blue picture, which it must not take.
        StepUntil(() => _image.Texture != null && File.Exists(Cache + "red.png"));
        App.Step(0.1f);
        // The object is visible although the first request hid it and the second did not ask for
        // hiding.
        Assert.Equal(("blue", true), (_image.Texture!.Name, _object.ActiveSelf));
    }

    private static byte[] Picture(Color32 color)
    {
        var texture = new Texture(2, 2);
        texture.SetPixels([color, color, color, color]);
        return texture.EncodePng();
    }
}
