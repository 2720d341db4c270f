using Hearth;

namespace zr;

/// <summary>Base of the controllers that an actor is made of.</summary>
[ScriptVisible]
public class BaseCtrl(Actor? owner)
{
    /// <summary>What the owner does is reported to the server.</summary>
    public bool mIsSendMsg;

    /// <summary>What the server says about the owner is applied.</summary>
    public bool mIsRecvMsg;

    public bool mIsProcessInput;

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

    internal void SetRole(bool sends, bool receives, bool takesInput = false) =>
        (mIsSendMsg, mIsRecvMsg, mIsProcessInput) = (sends, receives, takesInput);
}
