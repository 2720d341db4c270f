using Hearth;

/// <summary>Calls a function at most once per interval of real time, and returns its last result in between.</summary>
public class FrequencyCallRunner<T>(float delay, Func<T> func)
{
    private float _lastCall;
    private T? _result;

    public FrequencyCallRunner(float delay, Func<List<object?>, T> func, List<object?> parameters) : this(delay, () => func(parameters)) { }

    /// <summary>Gives the default value until the first interval after the program's start has passed.</summary>
    public T? Call()
    {
        var now = Application.Clock.RealTime;
        if (now - _lastCall < delay)
            return _result;

        _lastCall = now;
        return _result = func();
    }
}
