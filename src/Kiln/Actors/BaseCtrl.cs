using Hearth;

namespace zr;

/// <summary>Base of the controllers that an actor is made of.</summary>
[ScriptVisible]
public class BaseCtrl(Actor? owner)
{
    public bool mIsSendMsg, mIsRecvMsg, mIsProcessInput;
    protected Actor? mOwner = owner;
    protected bool mIsDestroy;

    public Actor? Owner => mOwner;

    public bool IsDestroy => mIsDestroy;

    public virtual void Destroy()
    {
        mOwner = null;
        mIsDestroy = true;
    }

    public virtual void Update()
    {
    }
}
