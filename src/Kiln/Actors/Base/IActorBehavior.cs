using Hearth;

namespace zr;

/// <summary>Base of what an actor carries beside its controllers: name plate, shadow, skills and the like.</summary>
[ScriptVisible]
public abstract class IActorBehavior(Actor? owner)
{
    protected Actor? mOwner = owner;
    protected bool mIsDestroy;

    public virtual void InitBehaviors()
    {
    }

    public virtual void Update()
    {
    }

    public virtual void LateUpdate()
    {
    }

    public virtual void UnInitBehaviors()
    {
        mOwner = null;
        mIsDestroy = true;
    }

    public virtual void EnableBehaviors(bool enable)
    {
    }
}
