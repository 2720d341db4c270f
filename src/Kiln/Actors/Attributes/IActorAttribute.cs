using Hearth;

namespace zr;

/// <summary>An attribute of an actor.</summary>
[ScriptVisible]
public interface IActorAttribute
{
    uint Id { get; set; }
    long Value { get; set; }
}
