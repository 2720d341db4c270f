namespace Kiln.Chance;

/// <summary>Makes a chance of its own for each part of a story, so that leaving one part out does not change the others.</summary>
internal static class Dice
{
    public static Random For(params ReadOnlySpan<int> parts)
    {
        // Seeds that differ by one would begin with similar numbers, so they are mixed.
        var mixed = 0u;
        foreach (var part in parts)
        {
            mixed = unchecked((mixed ^ (uint)part) * 0x9E3779B1u);
            mixed ^= mixed >> 15;
        }
        return new Random((int)(mixed >> 1));
    }

    public static T Pick<T>(this Random chance, params IReadOnlyList<T> choices) => choices[chance.Next(choices.Count)];

    /// <summary>One of these, or null if there are none.</summary>
    public static T? PickAny<T>(this Random chance, IEnumerable<T> choices) where T : class =>
        choices.ToList() is { Count: > 0 } list ? list[chance.Next(list.Count)] : null;

    public static bool OneIn(this Random chance, int count) => chance.Next(count) == 0;
}
