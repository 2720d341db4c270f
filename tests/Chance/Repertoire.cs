using Kiln.Chance.Deeds;

namespace Kiln.Chance;

/// <summary>All deeds, and how often each kind of story chooses them.</summary>
internal sealed class Repertoire
{
    /// <summary>The name of the deed with which each sequence begins.</summary>
    public const string Opening = "opening";

    private readonly Dictionary<string, Deed> _deeds;
    private readonly (int Weight, Deed[] Deeds)[] _mix;

    public Repertoire(Setting setting, Hands hands, Friend friend)
    {
        // For each topic, its weight in stories about moving, acting, entering and company.
        (ITopic Topic, int[] Weights)[] topics =
        [
            (new Walking(hands), [12, 3, 2, 3]),
            (new Tasks(hands), [3, 5, 2, 1]),
            (new Fighting(hands), [1, 4, 1, 3]),
            (new Browsing(hands), [1, 6, 3, 2]),
            (new Fate(hands), [3, 2, 2, 2]),
            (new Entering(hands), [0, 0, 12, 0]),
            (new Company(hands, friend), [0, 1, 0, 8]),
            (new Teaming(hands, friend), [0, 0, 0, 6]),
        ];
        _mix = [.. topics.Select(each => (each.Weights[(int)setting.Kind], each.Topic.Deeds))];
        _deeds = _mix.SelectMany(each => each.Deeds).Append(new Opening(setting, hands, friend).Deed).ToDictionary(deed => deed.Name);
    }

    public Deed this[string name] => _deeds[name];

    public Deed Choose(Random chance)
    {
        var deeds = Weighted(_mix, each => each.Weight, chance).Deeds;
        return Weighted(deeds, deed => deed.Weight, chance);
    }

    private static T Weighted<T>(T[] choices, Func<T, int> weight, Random chance)
    {
        var at = chance.Next(choices.Sum(weight));
        return choices.First(choice => (at -= weight(choice)) < 0);
    }
}
