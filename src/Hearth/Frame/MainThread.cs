namespace Hearth;

/// <summary>Brings results of background work to the main thread, in step 1 of the next frame.</summary>
public sealed class MainThread
{
    /// <summary>Callable from any thread.</summary>
    public void Post(Action work) => throw new NotImplementedException();

    public bool IsCurrent => throw new NotImplementedException();
}
