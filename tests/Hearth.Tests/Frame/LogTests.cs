/*
 * Checks who hears a log line and what happens when it can't be written. Listeners hear lines of
 * the main thread at once and those of other threads during the next App.Step. Guard.Run catches
 * an exception and logs it as an error, which TakeErrors then returns. Log.WriteTo opens a file,
 * and null closes it again.
 */
namespace Hearth.Tests.Frame;

/// <summary>What the log's listeners and its file receive, and when.</summary>
public class LogTests : EngineTest
{
    [Fact]
    public void Lines_of_other_threads_are_told_in_the_next_frame()
    {
        void Listen(string message, string stack, LogKind kind, bool fromMainThread)
        {
            Notes.Add($"{message}:{kind}:{fromMainThread}");
            // Logging from inside a listener does not call it again: no "echo" appears in the
            // notes, and there is no endless recursion.
            Log.Info("echo");
        }

        Log.Written += Listen;
        Log.Info("here");
        var other = new Thread(() => Log.Warning("there"));
        other.Start();
        other.Join();
        Assert.Equal("here:Info:True", TakeNotes());
        App.Step(0.02f);
        Assert.Equal("there:Warning:False", TakeNotes());
        Log.Written -= Listen;
    }

    [Fact]
    public void The_file_tells_where_errors_come_from()
    {
        var file = Path.GetTempFileName();
        Log.WriteTo(file);
        Log.Info("all is well");
        Guard.Run(() => throw new InvalidOperationException("torn"));
        // The file must be let go before it is read and deleted.
        Log.WriteTo(null);
        var text = File.ReadAllText(file);
        File.Delete(file);
        Assert.DoesNotContain("all is well", text);
        Assert.Contains("Exception: InvalidOperationException: torn", text);
        Assert.Contains(nameof(The_file_tells_where_errors_come_from), text);
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void A_line_that_cannot_be_written_is_dropped()
    {
        // A Linux device that fails each write as if the disk were full. Where it is missing, only
        // the console is tried.
        const string fullDisk = "/dev/full";
        var console = Console.Error;
        // Flushing at once makes the failure occur inside the log call, not later.
        Console.SetError(new StreamWriter(new FullStream()) { AutoFlush = true });
        if (File.Exists(fullDisk))
            Log.WriteTo(fullDisk);
        try
        {
            Guard.Run(() => throw new InvalidOperationException("torn"));
            Log.WriteTo(null);
        }
        finally
        {
            Console.SetError(console);
        }
        // The error itself still arrives, once, and the failed writes add none of their own.
        Assert.Equal(["InvalidOperationException: torn"], TakeErrors());
    }

    private sealed class FullStream : MemoryStream
    {
        /// <summary>
        /// Both overloads fail, whichever one the writer uses.
        /// </summary>
        public override void Write(ReadOnlySpan<byte> buffer) => throw new IOException("No space left on device");

        public override void Write(byte[] buffer, int offset, int count) => throw new IOException("No space left on device");
    }
}
