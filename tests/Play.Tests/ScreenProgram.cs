using System.Diagnostics;

namespace Kiln.Play.Tests;

/// <summary>A program of this repository in a process of its own, with all lines that it writes.</summary>
public sealed class ScreenProgram : IDisposable
{
    /// <summary>The program's temporary files, which it would leave behind when killed.</summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("kiln-program-").FullName;
    private readonly Process _process;
    private readonly List<string> _lines = [];

    internal ScreenProgram(string program, string[] arguments, Dictionary<string, string> environment)
    {
        var start = new ProcessStartInfo(Find(program), arguments) { RedirectStandardOutput = true, RedirectStandardError = true };
        foreach (var (name, value) in environment)
            start.Environment[name] = value;
        start.Environment.TryAdd("LP_NUM_THREADS", "2");
        start.Environment["TMPDIR"] = _folder;
        _process = new Process { StartInfo = start };
        _process.OutputDataReceived += Remember;
        _process.ErrorDataReceived += Remember;
        _process.Start();
        _process.BeginOutputReadLine();
        _process.BeginErrorReadLine();
    }

    public bool HasEnded => _process.HasExited;

    /// <summary>All lines that the program has written so far, errors included.</summary>
    public string[] Lines
    {
        get
        {
            lock (_lines)
                return [.. _lines];
        }
    }

    /// <summary>Exit code, or null if the program is still running after two minutes.</summary>
    public int? WaitForEnd()
    {
        if (!_process.WaitForExit(TimeSpan.FromMinutes(2)))
            return null;
        // Only the overload without a time limit waits for the last lines.
        _process.WaitForExit();
        return _process.ExitCode;
    }

    public void Dispose()
    {
        if (!_process.HasExited)
            _process.Kill(entireProcessTree: true);
        _process.WaitForExit();
        _process.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>Path of a program built like this test: artifacts/bin/NAME/debug or release.</summary>
    private static string Find(string program)
    {
        var own = new DirectoryInfo(AppContext.BaseDirectory.TrimEnd(Path.DirectorySeparatorChar));
        return Path.Join(own.Parent!.Parent!.FullName, program, own.Name, program);
    }

    private void Remember(object sender, DataReceivedEventArgs line)
    {
        if (line.Data is null)
            return;
        lock (_lines)
            _lines.Add(line.Data);
    }
}
