using System.Globalization;
using Kiln.Protocol;

namespace Kiln.Sample.Server;

/// <summary>How many connections each port takes. Together they leave the process some files, for it ends when it can open no more.</summary>
[Service]
public sealed class ConnectionLimits
{
    private const string SystemLimits = "/proc/self/limits";

    /// <summary>Files for everything else: the program itself, its database, the world and its own players.</summary>
    private const int OtherFiles = 500;

    /// <summary>A download reads a file, and WebSockets are counted apart.</summary>
    private const int FilesPerWebConnection = 3;

    public ConnectionLimits(ServerSettings settings)
    {
        var wanted = settings.MaxConnections + (float)FilesPerWebConnection * settings.MaxWebConnections;
        var share = Math.Clamp((MostOpenFiles() - OtherFiles) / wanted, 0, 1);
        Game = Math.Max(1, (int)(settings.MaxConnections * share));
        Web = Math.Max(1, (int)(settings.MaxWebConnections * share));
    }

    /// <summary>Most connections to both game ports together.</summary>
    public int Game { get; }

    /// <summary>Most connections to the web port, and as many WebSockets.</summary>
    public int Web { get; }

    /// <summary>Only Linux has this file; other systems allow enough for the usual settings.</summary>
    private static int MostOpenFiles()
    {
        var line = File.Exists(SystemLimits) ? File.ReadLines(SystemLimits).First(line => line.StartsWith("Max open files", StringComparison.Ordinal)) : "";
        var soft = line.Split(' ', StringSplitOptions.RemoveEmptyEntries).ElementAtOrDefault(3);
        return int.TryParse(soft, CultureInfo.InvariantCulture, out var most) ? most : int.MaxValue;
    }
}
