using System.Diagnostics;
using System.Reflection;

namespace Hearth;

/// <summary>The running program: its version and arguments, and how it starts other programs.</summary>
public sealed class HostProgram
{
    /// <summary>How long the system's program for addresses may take to find out that nothing opens one.</summary>
    private static readonly TimeSpan _openingTime = TimeSpan.FromSeconds(5);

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
    public Func<ProcessStartInfo, Process?> Start { get; set; } = Process.Start;

    /// <summary>Opens an address of the web or of <see cref="OwnSchemes"/> in the system's program for it.
    /// Refuses any other, with an error in the log.</summary>
    /// <param name="address">The address.</param>
    /// <param name="failed">Called if nothing opens it; some systems find that out only after a moment.</param>
    public bool OpenAddress(string address, Action? failed = null)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri)
            || !(IsOfWeb(uri) || (OwnSchemes.Contains(uri.Scheme) && !address.Any(CanEndArgument))))
        {
            Log.Error("refused to open an address outside the program");
            failed?.Invoke();
            return false;
        }
        return TryStart(new ProcessStartInfo(IsOfWeb(uri) ? uri.AbsoluteUri : address.TrimStart()) { UseShellExecute = true }, failed);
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
            TryStart(Successor, null);
    }

    private static bool IsOfWeb(Uri address) => address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps;

    /// <summary>Whether a letter could end the address in a command line, where the system puts it between quotes.</summary>
    private static bool CanEndArgument(char letter) => letter == '"' || char.IsControl(letter);

    /// <summary>Where a program of the system looks for the one that opens an address, it ends with an error if there is none.</summary>
    /// <remarks>Windows starts the browser itself, or fails at once; what a browser ends with tells nothing.</remarks>
    private static async void Watch(Process? opener, Action? failed)
    {
        using (opener)
        {
            if (opener is null || failed is null || OperatingSystem.IsWindows())
                return;
            await Task.WhenAny(opener.WaitForExitAsync(), Task.Delay(_openingTime));
            if (opener is { HasExited: true, ExitCode: not 0 })
                failed();
        }
    }

    private bool TryStart(ProcessStartInfo info, Action? failed)
    {
        try
        {
            Watch(Start(info), failed);
            return true;
        }
        catch (Exception failure)
        {
            // The system's message contains the address, whose query may hold keys and signatures.
            Log.Error("cannot start another program: " + failure.Message.Replace(info.FileName, info.FileName.Split('?')[0]));
            failed?.Invoke();
            return false;
        }
    }
}
