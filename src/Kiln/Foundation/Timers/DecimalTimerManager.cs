using Kiln;

namespace Utils;

/// <summary>Stands where the timers of decimal precision were; none is made any more, so a step does nothing.</summary>
public class DecimalTimerManager
{
    private static DecimalTimerManager? _instance;

    static DecimalTimerManager() => Singletons.Register(() => _instance = null);

    public static DecimalTimerManager GetInstance() => _instance ??= new DecimalTimerManager();

    public void Reset()
    {
    }

    public void Update()
    {
    }
}
