using Hearth;

namespace zr;

/// <summary>An attribute of an actor: a number under an id.</summary>
[ScriptVisible]
public interface IActorAttribute
{
    uint Id { get; set; }
    long Value { get; set; }
}
