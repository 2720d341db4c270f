using System.Text.RegularExpressions;

namespace Kiln.Chance;

/// <summary>What came of a story.</summary>
/// <param name="Sequences">How many went well.</param>
/// <param name="Failure">What ended the story early; null if nothing did.</param>
internal sealed partial record Outcome(int Seed, int Sequences, IReadOnlyList<Moment> Deeds, Exception? Failure = null)
{
    /// <summary>A few words that are the same for all seeds that fail in the same way; empty without a failure.</summary>
    public string Cause => Failure switch
    {
        null => "",
        Fault fault => fault.Cause,
        _ => Numbers().Replace(Failure.Message.Split('\n')[0], "#"),
    };

    [GeneratedRegex("[0-9.,]+")]
    private static partial Regex Numbers();
}
