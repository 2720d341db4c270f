using Kiln.Chance.Deeds;

namespace Kiln.Chance;

/// <summary>All deeds, and how often each kind of story chooses them.</summary>
internal sealed class Repertoire
{
    /// <summary>The name of the deed with which each sequence begins.</summary>
    public const string Opening = "opening";

    private readonly Dictionary<string, Deed> _deeds;
    private readonly (int Weight, Deed[] Deeds)[] _mix;

    public Repertoire(Kind kind, Hands hands)
    {
        var isMoving = kind == Kind.Moving;
        (int Weight, ITopic Topic)[] topics =
        [
            (isMoving ? 12 : 3, new Walking(hands)),
            (isMoving ? 3 : 5, new Tasks(hands)),
            (isMoving ? 1 : 4, new Fighting(hands)),
            (isMoving ? 1 : 6, new Browsing(hands)),
            (isMoving ? 3 : 2, new Fate(hands)),
        ];
        _mix = [.. topics.Select(each => (each.Weight, each.Topic.Deeds))];
        _deeds = _mix.SelectMany(each => each.Deeds).Append(new Opening(kind, hands.Game).Deed).ToDictionary(deed => deed.Name);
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
