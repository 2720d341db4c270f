using System.Diagnostics;
using Hearth;
using Kiln.Protocol;

namespace Kiln.Desktop;

/// <summary>Runs the sample server beside the game, for players without another one.</summary>
internal sealed class SampleServerProcess : IDisposable
{
    private readonly Process _process;

    /// <summary>Ends with the server's first line, or with the end of its output.</summary>
    private readonly Task _ready;

    private SampleServerProcess(Process process) => (_process, _ready) = (process, process.StandardOutput.ReadLineAsync());

    /// <summary>Starts the server. Null if it does not start, or if the settings name no program because the servers run elsewhere.</summary>
    /// <param name="spareFolder">Folder for the accounts if the user's own cannot be written.</param>
    public static SampleServerProcess? Start(string settingsFile, string spareFolder)
    {
        var program = KilnSettings.Current.Server.Program;
        if (program.Length == 0)
            return null;
        if (OperatingSystem.IsWindows() && !File.Exists(program))
            program += ".exe";
        try
        {
            var start = new ProcessStartInfo(Path.GetFullPath(program), [settingsFile, "--until-input-ends", "--spare-folder", spareFolder])
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
            };
            return new SampleServerProcess(Process.Start(start)!);
        }
        catch (Exception failure)
        {
            Log.Error($"the sample server does not start: {failure.Message}");
            return null;
        }
    }

    /// <summary>Calls back on the main thread as soon as the server listens, waits because another one does, or has ended.</summary>
    public void WhenReady(Action then)
    {
        var mainThread = Application.MainThread;
        Task.Run(async () =>
        {
            await _ready;
            mainThread.Post(then);
            await _process.StandardOutput.ReadToEndAsync();
        });
    }

    public void WaitUntilReady() => _ready.Wait();

    /// <summary>Ends the server and waits for that, so that the next server can listen.</summary>
    public void FreePorts()
    {
        _process.StandardInput.Close();
        _process.WaitForExit(TimeSpan.FromSeconds(5));
    }

    /// <summary>Closes the server's input, which ends it. The same happens if this program is killed.</summary>
    public void Dispose()
    {
        _process.StandardInput.Close();
        _process.Dispose();
    }
}
