using System.Collections;
using Hearth;

namespace SafeCoroutine;

/// <summary>A running routine; its first step runs in the constructor.</summary>
public class Coroutine
{
    public enum EState
    {
        NotInit = 0,
        Stopped = 1,
        Running = 2,
        Paused = 3,
    }

    private IEnumerator? _iterator;
    private EState _state = EState.Stopped;
    private Coroutine? _child;
    private Coroutine? _parent;

    public Coroutine(IEnumerator? itr)
    {
        if (itr == null)
            return;

        _iterator = itr;
        _state = EState.Running;
        itr.MoveNext();
    }

    /// <summary>The value yielded last, or the result of the routine waited for last. Null until the end, and if another wait came last.</summary>
    public object? Result { get; private set; }

    public bool IsFinish => _state == EState.Stopped;

    public bool IsPause => _state == EState.Paused || _parent is { IsPause: true };

    /// <summary>Also stops the routine that this one waits for.</summary>
    public void Stop()
    {
        _state = EState.Stopped;
        if (_child != null)
        {
            _child.Stop();
            _child = null;
        }
        else
        {
            _parent = null;
        }
    }

    /// <summary>Runs one step; true if the routine has ended.</summary>
    public bool Update(float delta_time)
    {
        if (IsFinish)
            return Drop();
        if (IsPause)
            return false;

        switch (_iterator!.Current)
        {
            case null:
                return !Advance() && Finish();
            case Coroutine child:
                return WaitFor(child);
            case IYieldInstruction wait:
                return wait.Update(delta_time) && !Advance() && Finish();
            case Operation request:
                return request.Done && !Advance() && Finish();
            case Wait engineWait:
                Log.Error(Unsupported(engineWait));
                return !Advance() && Finish();
            default:
                return !Advance() && Finish(_iterator.Current);
        }
    }

    private static string Unsupported(Wait wait) =>
        $"{wait.GetType().Name} does not work here" + (wait is WaitForSeconds ? ", use SafeWaitForSeconds" : "");

    private bool WaitFor(Coroutine child)
    {
        if (_child == null)
        {
            _child = child;
            child._parent = this;
            return false;
        }

        if (!_child.IsFinish)
            return false;

        var result = _child.Result;
        _child = null;
        return !Advance() && Finish(result);
    }

    /// <summary>Disposes what the "using" blocks of a stopped routine hold, but never in the middle of its own step.</summary>
    private bool Drop()
    {
        (_iterator as IDisposable)?.Dispose();
        _iterator = null;
        return Finish();
    }

    private bool Advance() => _iterator!.MoveNext();

    private bool Finish(object? result)
    {
        Result = result;
        return Finish();
    }

    private bool Finish()
    {
        _state = EState.Stopped;
        _parent = null;
        return true;
    }
}
