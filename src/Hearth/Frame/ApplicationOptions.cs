namespace Hearth;

/// <summary>What an application is started with; a test needs none of it.</summary>
public sealed class ApplicationOptions
{
    /// <summary>Draws; none = the device that draws nothing.</summary>
    public IGraphicsDevice? Graphics { get; init; }

    /// <summary>Plays; none = silence that runs on in time.</summary>
    public IAudioOutput? Audio { get; init; }

    /// <summary>Holds the folder "Hearth" with built-in resources and packaged content; none = the program's own.</summary>
    public string? ProgramFolder { get; init; }

    /// <summary>Keeps preferences and downloads; none = a folder of the user's. Each test takes a fresh one.</summary>
    public string? StorageFolder { get; init; }

    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;
}
