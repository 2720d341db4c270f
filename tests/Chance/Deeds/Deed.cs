namespace Kiln.Chance.Deeds;

/// <summary>Something that a player does, or that happens to him.</summary>
/// <param name="Name">Names the deed in stories and on the command line.</param>
/// <param name="Weight">How often it is chosen, compared with the others of its topic.</param>
/// <param name="Do">Returns what was done, in a few words; null if nothing was, because it cannot be done now.</param>
internal sealed record Deed(string Name, int Weight, Func<Random, string?> Do);
