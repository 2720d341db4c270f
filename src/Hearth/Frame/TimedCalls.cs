/*
 * Keeps a list of delayed calls and runs those that have come due on the game clock. Add looks the
 * method up by name at once and appends an entry; Run walks the list and has RunDue invoke what is
 * due. Cancel only marks entries, and Run removes the marked ones after its walk, so a called
 * method may add or cancel calls meanwhile.
 */
namespace Hearth;

/// <summary>Calls methods of components by name after some game time, once or repeatedly.</summary>
internal sealed class TimedCalls(Clock clock)
{
    /// <summary>Shorter periods, in seconds, mean once per frame.</summary>
    private const float ShortestPeriod = 0.001f;

    private sealed class Call(Component target, string name, NamedMethod method, double due, float? period)
    {
        public Component Target { get; } = target;

        public string Name { get; } = name;

        public NamedMethod Method { get; } = method;

        public double Due { get; set; } = due;

        /// <summary>Null for a single call; 0 = once per frame.</summary>
        public float? Period { get; } = period;

        public bool Cancelled { get; set; }
    }

    private readonly List<Call> _calls = [];

    public void Add(Component target, string method, float delay, float? period)
    {
        // A null period compares as false with ShortestPeriod and stays null, while 0.0005 becomes
        // 0.
        if (NamedMethod.Find(target.GetType(), method) is not { } found)
            Log.Error($"{target.GetType().Name} has no method \"{method}\" to call later");
        else
            _calls.Add(new Call(target, method, found, clock.ExactTime + delay, period < ShortestPeriod ? 0 : period));
    }

    public bool IsPending(Component target, string method) =>
        _calls.Exists(call => !call.Cancelled && call.Target == target && call.Name == method);

    /// <param name="target">The component whose calls are cancelled.</param>
    /// <param name="method">The method's name; null = all methods.</param>
    public void Cancel(Component target, string? method)
    {
        foreach (var call in _calls)
        {
            if (call.Target == target && (method is null || call.Name == method))
                call.Cancelled = true;
        }
    }

    public void Run()
    {
        if (clock.Scale == 0)
            return;
        // Calls added by a running method lie beyond this count and wait for the next Run, even
        // with no delay.
        var count = _calls.Count;
        for (var i = 0; i < count; i++)
            RunDue(_calls[i]);
        _calls.RemoveAll(static call => call.Cancelled);
    }

    private void RunDue(Call call)
    {
        // Repeating calls catch up: due at 1 with period 0.25 and the clock at 1.6, one runs for
        // 1, 1.25 and 1.5.
        while (!call.Cancelled && call.Due <= clock.ExactTime + Clock.Tolerance)
        {
            if (call.Period is not { } period)
                call.Cancelled = true;
            else if (period > 0)
                call.Due += period;
            call.Method.Run(call.Target, null);
            // Due does not advance for period 0, so the loop would repeat without end.
            if (call.Period == 0)
                return;
        }
    }
}
