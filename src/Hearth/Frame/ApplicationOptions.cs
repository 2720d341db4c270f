namespace Hearth;

/// <summary>What an application is started with; a test needs none of it.</summary>
public sealed class ApplicationOptions
{
    /// <summary>Draws; none = the device that draws nothing.</summary>
    public IGraphicsDevice? Graphics { get; init; }

    /// <summary>Plays; none = silence that runs on in time.</summary>
    public IAudioOutput? Audio { get; init; }

    /// <summary>Holds "Resources", packaged content and what is stored; none = beside the program.</summary>
    public string? DataFolder { get; init; }

    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;
}
