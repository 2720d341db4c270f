using Hearth;

namespace zr;

/// <summary>Base of what an actor carries beside its controllers: name plate, shadow, skills and the like.</summary>
[ScriptVisible]
public abstract class IActorBehavior(Actor? owner)
{
    protected Actor? mOwner = owner;
    protected bool mIsDestroy;

    /// <summary>Its class overrides one of the two updates. Most do not, and a crowd has thousands of them.</summary>
    internal virtual bool NeedsSteps => IsOverridden(Update) || IsOverridden(LateUpdate);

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

    private static bool IsOverridden(Action method) => method.Method.DeclaringType != typeof(IActorBehavior);
}
