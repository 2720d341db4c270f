using Hearth;

namespace zr;

/// <summary>Base of an actor's controllers.</summary>
[ScriptVisible]
public class BaseCtrl(Actor? owner)
{
    /// <summary>Whether the owner's actions are reported to the server.</summary>
    public bool mIsSendMsg;

    /// <summary>Whether the owner carries out the actions that the server reports for it.</summary>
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
