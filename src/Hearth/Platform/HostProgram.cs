using System.Diagnostics;
using System.Reflection;

namespace Hearth;

/// <summary>The running program: its version and arguments, and how it starts other programs.</summary>
public sealed class HostProgram
{
    /// <summary>Address schemes besides http and https that other programs may open. These receive the addresses unchanged.</summary>
    public HashSet<string> OwnSchemes { get; } = [];

    public string Version { get; set; } = Assembly.GetEntryAssembly()?.GetName().Version?.ToString(3) ?? "1.0.0";

    public string Identifier { get; set; } = AppDomain.CurrentDomain.FriendlyName;

    public string EngineVersion { get; set; } = typeof(HostProgram).Assembly.GetName().Version!.ToString(3);

    /// <summary>The program's path, then the arguments that are meant for the game.</summary>
    public string[] Arguments { get; set; } = Environment.GetCommandLineArgs();

    /// <summary>Options that the program keeps when it restarts.</summary>
    public string[] LastingOptions { get; set; } = [];

    /// <summary>The process requested by <see cref="StartAgain"/>.</summary>
    public ProcessStartInfo? Successor { get; private set; }

    /// <summary>Starts processes; tests replace it.</summary>
    public Action<ProcessStartInfo> Start { get; set; } = info => Process.Start(info)?.Dispose();

    /// <summary>Opens an address of the web or of <see cref="OwnSchemes"/> in the system's program for it.
    /// Refuses any other, with an error in the log.</summary>
    public bool OpenAddress(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri)
            || !(IsOfWeb(uri) || (OwnSchemes.Contains(uri.Scheme) && !address.Any(CanEndArgument))))
        {
            Log.Error("refused to open an address outside the program");
            return false;
        }
        return TryStart(new ProcessStartInfo(IsOfWeb(uri) ? uri.AbsoluteUri : address.TrimStart()) { UseShellExecute = true });
    }

    /// <summary>Requests a new process of this program, which starts once this one has released its files and ports.</summary>
    /// <returns>The program's path.</returns>
    public string StartAgain(params string[] arguments)
    {
        Successor = new ProcessStartInfo(Environment.ProcessPath!, [.. LastingOptions, .. arguments]);
        return Successor.FileName;
    }

    /// <summary>Starts the requested process; must be the last thing that the program does.</summary>
    public void StartSuccessor()
    {
        if (Successor is not null)
            TryStart(Successor);
    }

    private static bool IsOfWeb(Uri address) => address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps;

    /// <summary>Whether a letter could end the address in a command line, where the system puts it between quotes.</summary>
    private static bool CanEndArgument(char letter) => letter == '"' || char.IsControl(letter);

    private bool TryStart(ProcessStartInfo info)
    {
        try
        {
            Start(info);
            return true;
        }
        catch (Exception failure)
        {
            // The system's message contains the address, whose query may hold keys and signatures.
            Log.Error("cannot start another program: " + failure.Message.Replace(info.FileName, info.FileName.Split('?')[0]));
            return false;
        }
    }
}
