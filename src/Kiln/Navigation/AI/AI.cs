using Hearth;

namespace zr;

/// <summary>Base of what decides for an actor. Not built yet.</summary>
[ScriptVisible]
public partial class AI
{
    public bool Enabled { get; set; } = true;

    public virtual void Init()
    {
    }

    public virtual void Update()
    {
    }

    public virtual void BeAttack(Damage damage)
    {
    }

    public virtual void OnDestroy()
    {
    }
}
