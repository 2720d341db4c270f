using Hearth;

namespace Kiln;

/// <summary>Collects the resets of process-wide state. Each new application begins by running them all.</summary>
public static class Singletons
{
    private static readonly List<Action> _resets = [];

    static Singletons() => Application.Resetting += ResetAll;

    /// <summary>Called once per type, from its static constructor; the action must work any number of times.</summary>
    public static void Register(Action reset)
    {
        lock (_resets)
            _resets.Add(reset);
    }

    /// <summary>Runs the last registered first, since later ones may depend on earlier ones.</summary>
    public static void ResetAll()
    {
        Action[] resets;
        lock (_resets)
            resets = _resets.ToArray();

        for (var i = resets.Length - 1; i >= 0; i--)
            Guard.Run(resets[i]);
    }
}
