using Hearth;

namespace zr;

/// <summary>Attributes of an actor by id, with the sum of their scores.</summary>
[ScriptVisible]
public class ActorAttribute : Dictionary<uint, IActorAttribute>
{
    /// <summary>Counts what was added by its value.</summary>
    public uint Score;

    /// <summary>Reading an attribute that is absent adds it with the value 0.</summary>
    public new IActorAttribute this[uint key]
    {
        get => GetAttr(key) ?? (base[key] = new DefaultActorAttribute(key, 0, 0));
        set => base[key] = value;
    }

    /// <summary>Repeated keys are summed.</summary>
    public static ActorAttribute ParseByPkgKvMins(List<Net.PkgKvMin> pairs)
    {
        var attributes = new ActorAttribute();
        foreach (var pair in pairs)
            attributes.Add(pair.k, pair.v);
        return attributes;
    }

    /// <summary>Null for an attribute that the actor lacks.</summary>
    public IActorAttribute? GetAttr(uint id) => TryGetValue(id, out var attribute) ? attribute : null;

    /// <param name="bMerge">Adds to an attribute that is there; otherwise such an attribute is an error and stays as it is.</param>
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

    /// <summary>With attributes of its own.</summary>
    public ActorAttribute Clone()
    {
        var clone = new ActorAttribute();
        foreach (var (id, attribute) in this)
            clone.Add(id, attribute.Value);
        return clone;
    }

    private static uint ScoreOf(IActorAttribute attribute) => (attribute as DefaultActorAttribute)?.Score ?? 0;
}
