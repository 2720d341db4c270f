namespace SafeCoroutine;

/// <summary>Something that a routine waits for.</summary>
public interface IYieldInstruction
{
    /// <summary>Runs one step of the wait; true if it is over.</summary>
    bool Update(float delta_time);
}

/// <summary>Waits for a number of seconds of scheduler time.</summary>
public class SafeWaitForSeconds(float delay) : IYieldInstruction
{
    private float _delay = delay;

    public bool Update(float delta_time)
    {
        if (_delay < 0)
            return true;

        _delay -= delta_time;
        return false;
    }
}

/// <summary>Waits until a condition holds; it is tested once per step.</summary>
public class WaitForCondition(WaitForCondition.ConditionFunc? conditionFunc) : IYieldInstruction
{
    public delegate bool ConditionFunc();

    public bool Update(float delta_time) => conditionFunc?.Invoke() ?? false;
}

/// <summary>Waits for the one slot for expensive work that each frame has.</summary>
public class WaitForHeavyCall : IYieldInstruction
{
    public static readonly WaitForHeavyCall Default = new();

    private static bool _taken;

    public static void HeavyCall() => _taken = true;

    public static void ResetHeavyCall() => _taken = false;

    public bool Update(float delta_time)
    {
        if (_taken)
            return false;

        return _taken = true;
    }
}
