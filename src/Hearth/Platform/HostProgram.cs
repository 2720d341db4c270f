using System.Diagnostics;
using System.Reflection;

namespace Hearth;

/// <summary>The running program: its version, its arguments, and other programs that it may start.</summary>
public sealed class HostProgram
{
    /// <summary>Schemes beside http and https that other programs of the user may handle. Those get the addresses unchanged.</summary>
    public HashSet<string> OwnSchemes { get; } = [];

    public string Version { get; set; } = Assembly.GetEntryAssembly()?.GetName().Version?.ToString(3) ?? "1.0.0";

    public string Identifier { get; set; } = AppDomain.CurrentDomain.FriendlyName;

    public string EngineVersion { get; set; } = typeof(HostProgram).Assembly.GetName().Version!.ToString(3);

    /// <summary>The program's path, then what it was started with beside its own options.</summary>
    public string[] Arguments { get; set; } = Environment.GetCommandLineArgs();

    /// <summary>The options that the program keeps when it starts again.</summary>
    public string[] LastingOptions { get; set; } = [];

    /// <summary>What <see cref="StartAgain"/> has asked for.</summary>
    public ProcessStartInfo? Successor { get; private set; }

    /// <summary>Starts processes; a test puts its own in place.</summary>
    public Action<ProcessStartInfo> Start { get; set; } = info => Process.Start(info)?.Dispose();

    /// <summary>Shows an absolute address in the system's own program for it. Anything else is refused with one error.</summary>
    public bool OpenAddress(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || !(IsOfWeb(uri) || (OwnSchemes.Contains(uri.Scheme) && !address.Any(CanEndArgument))))
        {
            Log.Error("refused to open an address outside the program");
            return false;
        }
        return TryStart(new ProcessStartInfo(IsOfWeb(uri) ? uri.AbsoluteUri : address.TrimStart()) { UseShellExecute = true });
    }

    /// <summary>Asks for a new process of this program. It comes when this one has let go of its folders and ports.</summary>
    /// <returns>The program's path.</returns>
    public string StartAgain(params string[] arguments)
    {
        Successor = new ProcessStartInfo(Environment.ProcessPath!, [.. LastingOptions, .. arguments]);
        return Successor.FileName;
    }

    /// <summary>The last thing that a program does.</summary>
    public void StartSuccessor()
    {
        if (Successor is not null)
            TryStart(Successor);
    }

    private static bool IsOfWeb(Uri address) => address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps;

    /// <summary>The system puts an address into its program's command line, between quotes.</summary>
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
            // The system's message quotes the address, whose query may hold keys and signatures.
            Log.Error("cannot start another program: " + failure.Message.Replace(info.FileName, info.FileName.Split('?')[0]));
            return false;
        }
    }
}
