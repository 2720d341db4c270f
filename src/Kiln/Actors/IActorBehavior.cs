namespace zr;

/// <summary>Base of what is added to an actor beside its controllers.</summary>
public class IActorBehavior(Actor? owner)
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
