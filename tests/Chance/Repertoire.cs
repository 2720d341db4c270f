/*
 * Builds the deeds of each topic and draws from them by weight. The constructor picks one weight
 * per topic for the kind of story; Choose then draws a topic, and a deed within it, so a topic
 * with many deeds is not drawn more often. The indexer finds a deed by name, even one whose topic
 * has weight 0 in this story.
 */
using Kiln.Chance.Deeds;

namespace Kiln.Chance;

/// <summary>All deeds, and how often each kind of story chooses them.</summary>
internal sealed class Repertoire
{
    /// <summary>The name of the deed with which each sequence begins.</summary>
    public const string Opening = "opening";

    private readonly Dictionary<string, Deed> _deeds;
    private readonly (int Weight, Deed[] Deeds)[] _mix;

    public Repertoire(Setting setting, Hands hands, Friend eve, Friend bob)
    {
        var browsing = new Browsing(hands);
        // For each topic, its weight in stories about moving, acting, entering, company, and interruptions.
        (ITopic Topic, int[] Weights)[] topics =
        [
            (new Walking(hands), [12, 3, 2, 3, 5]),
            (new Tasks(hands), [3, 5, 2, 1, 2]),
            (new Fighting(hands), [1, 4, 1, 3, 3]),
            (browsing, [3, 10, 3, 3, 3]),
            (new Fate(hands), [3, 2, 2, 2, 6]),
            (new Entering(hands), [1, 1, 12, 1, 2]),
            (new Company(hands, eve), [0, 1, 0, 8, 0]),
            (new Company(hands, bob), [0, 0, 0, 4, 0]),
            (new Teaming(hands, eve), [0, 0, 0, 6, 0]),
            (new Machine(hands), [4, 3, 4, 3, 10]),
            (new Fingers(hands, browsing), [5, 5, 2, 3, 3]),
            (new Operator(hands, eve, bob), [1, 1, 2, 1, 3]),
        ];
        // The number behind Kind picks the column, so the order of its values and that of the
        // weights must agree.
        _mix = [.. topics.Select(each => (each.Weights[(int)setting.Kind], each.Topic.Deeds))];
        // The opening is added only here, so Choose does not draw it from the mix. Names must be
        // unique across topics, also between the two Company entries, or ToDictionary throws.
        _deeds = _mix.SelectMany(each => each.Deeds).Append(new Opening(setting, hands, eve).Deed).ToDictionary(deed => deed.Name);
    }

    public Deed this[string name] => _deeds[name];

    public Deed Choose(Random chance)
    {
        var deeds = Weighted(_mix, each => each.Weight, chance).Deeds;
        return Weighted(deeds, deed => deed.Weight, chance);
    }

    private static T Weighted<T>(T[] choices, Func<T, int> weight, Random chance)
    {
        // With weights 12, 3, 1 and a draw of 13, the first leaves 1 and the second -2, so the
        // second is chosen. A weight of 0 is never chosen; if all are 0, First throws.
        var at = chance.Next(choices.Sum(weight));
        return choices.First(choice => (at -= weight(choice)) < 0);
    }
}
