using System.Collections;
using Hearth;

namespace zr;

/// <summary>Runs commands strictly one after another.</summary>
public class CommandInvoker
{
    private readonly Queue<ICommand> _waiting = new();
    private ICommand? _running;
    private Routine? _loop;

    internal bool IsIdle => _running is null && _waiting.Count == 0;

    public void PushCommand(ICommand command) => _waiting.Enqueue(command);

    /// <summary>The endless loop; a command begins in the frame in which the previous one is found to be over.</summary>
    public IEnumerator Execute()
    {
        while (true)
        {
            while (!_waiting.TryDequeue(out _running))
                yield return null;
            _running.Execute();
            while (_running is { IsFinish: false, IsInterrupted: false })
                yield return null;
        }
    }

    public void Start() => _loop = MainGame.HeartBehavior?.StartRoutine(Execute());

    public void Stop()
    {
        _loop?.Stop();
        _loop = null;
        ClearCommand();
    }

    /// <summary>Cancels the waiting commands; a running one continues.</summary>
    public void ClearCommand()
    {
        foreach (var command in _waiting)
            command.Interrupt();
        _waiting.Clear();
    }
}
