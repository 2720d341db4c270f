namespace Kiln.Chance;

/// <summary>Leaves out whatever a failure does not need.</summary>
internal static class Shortening
{
    private const int MostTries = 30;

    /// <summary>Plays ever shorter parts of a story that has failed, and returns the shortest that still fails for the same cause.</summary>
    public static Outcome Shorten(Outcome failed)
    {
        var tries = 0;
        // Mostly, what came before the last sequence does not matter.
        var best = Try([.. failed.Deeds.Where(deed => deed.Sequence == failed.Sequences)]) ?? failed;
        for (var part = (best.Deeds.Count + 1) / 2; part > 0; part /= 2)
        {
            for (var from = 0; from < best.Deeds.Count && tries < MostTries;)
            {
                if (Try([.. best.Deeds.Take(from), .. best.Deeds.Skip(from + part)]) is { } shorter)
                    best = shorter;
                else
                    from += part;
            }
        }
        return best;

        Outcome? Try(Moment[] deeds)
        {
            tries++;
            var outcome = new Playthrough(failed.Seed) { Only = deeds }.Play();
            return outcome.Cause == failed.Cause ? outcome : null;
        }
    }
}
