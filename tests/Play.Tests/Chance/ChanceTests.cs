/*
 * Runs one Playthrough per seed and requires a null Failure from each: seeds 0 to 4 normally, 100
 * to 199 only when explicit tests are requested.
 */
using Kiln.Chance;

namespace Kiln.Play.Tests.Chance;

/// <summary>A fixed share of what <c>tests/Chance</c> can play.</summary>
public sealed class ChanceTests
{
    [Theory]
    [InlineData(0, 5, 2)]
    [InlineData(100, 100, 5, Explicit = true)]
    public void Whatever_a_player_does_all_is_well_after_a_rest(int firstSeed, int count, int sequences) =>
        Assert.All(Enumerable.Range(firstSeed, count), seed => Assert.Null(new Playthrough(seed) { Sequences = sequences }.Play().Failure));
}
