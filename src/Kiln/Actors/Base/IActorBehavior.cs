using Hearth;

namespace zr;

/// <summary>Base of an actor's other parts besides its controllers: name plate, shadow, skills and so on.</summary>
[ScriptVisible]
public abstract class IActorBehavior(Actor? owner)
{
    protected Actor? mOwner = owner;
    protected bool mIsDestroy;

    /// <summary>Whether the behaviour needs <see cref="Update"/> or <see cref="LateUpdate"/>. Most do not, and a crowd has thousands.</summary>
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
