using System.Collections;
using System.Diagnostics.CodeAnalysis;
using Hearth;
using Kiln;

namespace SafeCoroutine;

/// <summary>The game's own scheduler of routines, stepped once per frame.</summary>
public static class CoroutineManager
{
    private static readonly List<Coroutine> _running = [];

    /// <summary>Routines started during a step; they join at its end.</summary>
    private static readonly List<Coroutine> _started = [];
    private static bool _stepping;

    static CoroutineManager() => Singletons.Register(Reset);

    [return: NotNullIfNotNull(nameof(iterator))]
    public static Coroutine? StartCoroutine(IEnumerator? iterator)
    {
        if (iterator == null)
            return null;

        var routine = new Coroutine(iterator);
        (_stepping ? _started : _running).Add(routine);
        return routine;
    }

    /// <summary>Steps the routines that joined last first, so that an earlier one that waits for them goes on in the same frame.</summary>
    public static void Update(float delta_time)
    {
        WaitForHeavyCall.ResetHeavyCall();
        _stepping = true;
        for (var i = _running.Count - 1; i >= 0; i--)
        {
            if (Step(_running[i], delta_time))
                _running.RemoveAt(i);
        }

        _stepping = false;
        _running.AddRange(_started);
        _started.Clear();
    }

    /// <summary>Stops a routine that fails, so that others waiting for it go on; its next step disposes it.</summary>
    private static bool Step(Coroutine routine, float seconds)
    {
        try
        {
            return routine.Update(seconds);
        }
        catch (Exception failure)
        {
            Log.Exception(failure);
            routine.Stop();
            return false;
        }
    }

    private static void Reset()
    {
        _running.Clear();
        _started.Clear();
        _stepping = false;
    }
}
