using Hearth;

namespace Kiln;

/// <summary>Knows all process-wide state, so that one call drops it; each new application starts with that.</summary>
public static class Singletons
{
    private static readonly List<Action> _resets = [];

    static Singletons() => Application.Resetting += ResetAll;

    /// <summary>Once per type, from its static initialiser: the action must work any number of times.</summary>
    public static void Register(Action reset)
    {
        lock (_resets)
            _resets.Add(reset);
    }

    /// <summary>Last registered first, since later ones may stand on earlier ones.</summary>
    public static void ResetAll()
    {
        Action[] resets;
        lock (_resets)
            resets = _resets.ToArray();

        for (var i = resets.Length - 1; i >= 0; i--)
            Guard.Run(resets[i]);
    }
}
