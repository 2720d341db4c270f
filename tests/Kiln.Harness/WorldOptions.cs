using Kiln.Sample.Server;

namespace Kiln.Harness;

/// <summary>Who enters the world in a <see cref="WorldGame"/>, and with which settings.</summary>
public sealed record WorldOptions
{
    public string Name { get; init; } = "Ash";

    /// <summary>1 Warden, 2 Emberwright, 3 Shard.</summary>
    public uint Vocation { get; init; } = 1;

    public uint Gender { get; init; } = 1;

    /// <summary>Changes the role on the server before the client knows it: its level, its tasks, its place.</summary>
    public Action<GameMaster, Sample.Server.Player>? Prepare { get; init; }

    /// <summary>Runs when server and application have started but the client has not: for other settings, or launch arguments.</summary>
    public Action<SampleServer>? BeforeStart { get; init; }

    /// <summary>The guides for new players that the role has not seen yet; all others are finished.</summary>
    public uint[] Guides { get; init; } = [];

    /// <summary>Folder for pictures, by default from the variable KILN_SHOTS. Without a folder, none are saved.</summary>
    public string? PictureFolder { get; init; } = Environment.GetEnvironmentVariable("KILN_SHOTS");

    /// <summary>Whether every frame is drawn, not only those of pictures.</summary>
    public bool DrawsEveryFrame { get; init; }

    /// <summary>Whether web requests are answered within their frame, like all other loading, so that every run takes the same frames.</summary>
    public bool AwaitsWeb { get; init; }

    /// <summary>Whether there are a console and a debug window, and the server obeys the account's commands.</summary>
    public bool DeveloperTools { get; init; }

    public int GraphicLevel { get; init; } = 3;

    public (int Width, int Height) Size { get; init; } = (1280, 720);

    /// <summary>Name of a <see cref="zr.LanguageType"/>.</summary>
    public string Language { get; init; } = "ENGLISH";

    /// <summary>Folder of the packed world.</summary>
    public string WorldFolder { get; init; } = Path.Join(Repository.Folder, "artifacts", "world");
}
