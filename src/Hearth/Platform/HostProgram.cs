using System.Diagnostics;
using System.Reflection;

namespace Hearth;

/// <summary>The running program: its version, its arguments, and other programs that it may start.</summary>
public sealed class HostProgram
{
    /// <summary>Schemes that a program of the user's system may handle.</summary>
    private static readonly string[] _openSchemes = ["http", "https", "qqgameprotocol"];

    public string Version { get; set; } = Assembly.GetEntryAssembly()?.GetName().Version?.ToString(3) ?? "1.0.0";

    public string Identifier { get; set; } = AppDomain.CurrentDomain.FriendlyName;

    public string EngineVersion { get; set; } = typeof(HostProgram).Assembly.GetName().Version!.ToString(3);

    public string[] Arguments { get; set; } = Environment.GetCommandLineArgs();

    /// <summary>Starts processes; a test puts its own in place.</summary>
    internal Action<ProcessStartInfo> Start { get; set; } = info => Process.Start(info)?.Dispose();

    /// <summary>Shows an absolute address in the system's own program for it. Anything else is refused with one error.</summary>
    public bool OpenAddress(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || !_openSchemes.Contains(uri.Scheme))
        {
            Log.Error("refused to open an address outside the program");
            return false;
        }
        return TryStart(new ProcessStartInfo(uri.AbsoluteUri) { UseShellExecute = true });
    }

    /// <summary>Starts a new process of this program, without arguments.</summary>
    public bool StartAgain() => TryStart(new ProcessStartInfo(Environment.ProcessPath!));

    private bool TryStart(ProcessStartInfo info)
    {
        try
        {
            Start(info);
            return true;
        }
        catch (Exception failure)
        {
            Log.Error($"cannot start another program: {failure.Message}");
            return false;
        }
    }
}
