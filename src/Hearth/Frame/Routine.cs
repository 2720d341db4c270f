namespace Hearth;

/// <summary>Handle of a started routine; harmless after the routine has ended.</summary>
public sealed class Routine
{
    internal Routine()
    {
    }

    public string Name { get; internal init; } = "";

    /// <summary>False as soon as it has ended for any reason, also inside the starting call.</summary>
    public bool Running { get; internal set; }

    public void Stop() => throw new NotImplementedException();
}
