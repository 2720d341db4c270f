using System.Globalization;

namespace Hearth.Gallery;

/// <summary>The gallery's arguments: "--page Texts", "--figure L_Avatar/Clodling" for one model and its movements, "--size 640x360",
/// "--level 1" (cheap) to 4, "--world FOLDER", "--shot FILE.png" for a picture instead of a window, and "--after SECONDS" for the time to take it.</summary>
internal sealed class GalleryOptions
{
    private readonly string[] _arguments;

    public GalleryOptions(string[] arguments)
    {
        _arguments = arguments;
        var size = (Find("--size") ?? "1280x720").Split('x').Select(side => int.Parse(side, CultureInfo.InvariantCulture)).ToArray();
        (Width, Height) = (size[0], size[1]);
        World = Find("--world") ?? PackedWorld();
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>Folder of the packed sample world.</summary>
    public string World { get; }

    /// <summary>0 for the best level that the machine can run.</summary>
    public int Level => int.Parse(Find("--level") ?? "0", CultureInfo.InvariantCulture);

    public string Page => Find("--page") ?? (Figure is null ? "Village" : "Movement");

    /// <summary>A model's path below "Assets/Res", without ending.</summary>
    public string? Figure => Find("--figure");

    public string? Picture => Find("--shot");

    public float Seconds => float.Parse(Find("--after") ?? "3", CultureInfo.InvariantCulture);

    private string? Find(string name) => Array.IndexOf(_arguments, name) is var at and >= 0 && at + 1 < _arguments.Length ? _arguments[at + 1] : null;

    private static string PackedWorld()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            var world = Path.Join(folder.FullName, "artifacts", "world");
            if (Directory.Exists(world))
                return world;
        }
        throw new DirectoryNotFoundException("The sample world is not packed yet: run ./play or ./test once.");
    }
}
