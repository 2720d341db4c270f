using Hearth;

namespace zr;

/// <summary>The mode that a player shows. Not built yet.</summary>
[ScriptVisible]
public class PKModeBehavior(Actor owner) : IActorBehavior(owner)
{
    public uint PkModeType { get; set; } = 1;

    public void UpdatePKMode(ulong bitStates)
    {
    }

    public void SetPKMode(uint new_pk_mode)
    {
    }
}
