using Hearth;

namespace zr;

/// <summary>Attributes of an actor by id.</summary>
[ScriptVisible]
public partial class ActorAttribute : Dictionary<uint, IActorAttribute>
{
    /// <summary>Null for an attribute that the actor lacks.</summary>
    public IActorAttribute? GetAttr(uint id) => TryGetValue(id, out var attribute) ? attribute : null;

    public ulong GetBattlePower() => DBBattlePower.CalBattlePowerByAttrs(this);
}
