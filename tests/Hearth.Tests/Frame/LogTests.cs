namespace Hearth.Tests.Frame;

/// <summary>What listeners of the log hear, and when.</summary>
public class LogTests : EngineTest
{
    [Fact]
    public void Lines_of_other_threads_are_told_in_the_next_frame()
    {
        void Listen(string message, string stack, LogKind kind, bool fromMainThread)
        {
            Notes.Add($"{message}:{kind}:{fromMainThread}");
            Assert.Contains(nameof(LogTests), stack);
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
        Guard.Run(() => throw new InvalidOperationException("torn"));
        Log.WriteTo(null);
        var text = File.ReadAllText(file);
        File.Delete(file);
        Assert.Contains("Exception: InvalidOperationException: torn", text);
        Assert.Contains(nameof(The_file_tells_where_errors_come_from), text);
        Assert.Single(TakeErrors());
    }
}
