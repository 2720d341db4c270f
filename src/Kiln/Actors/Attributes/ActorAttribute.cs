using Hearth;

namespace zr;

/// <summary>An actor's attributes by id, with their total score.</summary>
[ScriptVisible]
public class ActorAttribute : Dictionary<uint, IActorAttribute>
{
    /// <summary>Total score of the attributes. Only adding, removing and clearing update it.</summary>
    public uint Score;

    /// <summary>Reading a missing attribute adds it with the value 0.</summary>
    public new IActorAttribute this[uint key]
    {
        get => GetAttr(key) ?? (base[key] = new DefaultActorAttribute(key, 0, 0));
        set => base[key] = value;
    }

    /// <summary>Creates attributes from pairs; adds up the values of repeated keys.</summary>
    public static ActorAttribute ParseByPkgKvMins(List<Net.PkgKvMin> pairs)
    {
        var attributes = new ActorAttribute();
        foreach (var pair in pairs)
            attributes.Add(pair.k, pair.v);
        return attributes;
    }

    /// <summary>The attribute, or null if the actor lacks it.</summary>
    public IActorAttribute? GetAttr(uint id) => TryGetValue(id, out var attribute) ? attribute : null;

    /// <param name="bMerge">Adds the value to an existing attribute. If false, an existing attribute is an error and stays unchanged.</param>
    public void Add(uint id, long value, bool bMerge = true, uint sortId = 0)
    {
        if (GetAttr(id) is not { } attribute)
        {
            base[id] = attribute = new DefaultActorAttribute(id, value, sortId);
            Score += ScoreOf(attribute);
        }
        else if (bMerge)
        {
            Score -= ScoreOf(attribute);
            attribute.Value += value;
            Score += ScoreOf(attribute);
        }
        else
        {
            GameDebug.LogError($"attribute {id} is there already");
        }
    }

    public new void Remove(uint id)
    {
        if (Remove(id, out var attribute))
            Score -= Math.Min(Score, ScoreOf(attribute));
    }

    public new void Clear()
    {
        Score = 0;
        base.Clear();
    }

    public ulong GetBattlePower() => DBBattlePower.CalBattlePowerByAttrs(this);

    /// <summary>Copies ids and values into new attribute objects.</summary>
    public ActorAttribute Clone()
    {
        var clone = new ActorAttribute();
        foreach (var (id, attribute) in this)
            clone.Add(id, attribute.Value);
        return clone;
    }

    private static uint ScoreOf(IActorAttribute attribute) => (attribute as DefaultActorAttribute)?.Score ?? 0;
}
