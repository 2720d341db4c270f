namespace Hearth;

/// <summary>Options for starting an application; tests can do without them.</summary>
public sealed class ApplicationOptions
{
    /// <summary>The graphics device; null = one that draws nothing.</summary>
    public IGraphicsDevice? Graphics { get; init; }

    /// <summary>The sound output; null = silence, in which sounds still run.</summary>
    public IAudioOutput? Audio { get; init; }

    /// <summary>The folder that holds "Hearth", the folder of built-in resources and packaged content; null = the program's own.</summary>
    public string? ProgramFolder { get; init; }

    /// <summary>The folder for preferences and downloads; null = one of the user's.</summary>
    public string? StorageFolder { get; init; }

    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;
}
