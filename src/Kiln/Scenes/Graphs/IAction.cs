namespace Loom.Runtime;

/// <summary>A node that does something, and owns the action after it.</summary>
/// <remarks>Most kinds cannot fail: they override <see cref="Run"/> and leave the result to the base.</remarks>
public abstract class IAction : IBaseNode
{
    public IAction? ChildAction { get; set; }

    public virtual NodeStatus Execute()
    {
        Run();
        return NodeStatus.SUCCESS;
    }

    /// <summary>Initialises the whole chain, first to last.</summary>
    public void Init()
    {
        OnInit();
        ChildAction?.Init();
    }

    /// <summary>Destroys the whole chain, last to first.</summary>
    public void Destroy()
    {
        ChildAction?.Destroy();
        ChildAction = null;
        OnDestroy();
    }

    /// <summary>Runs the whole chain, whatever each action returns; the last result counts. Stops if the chain is destroyed meanwhile.</summary>
    public NodeStatus Update()
    {
        Status = Execute();
        return ChildAction?.Update() ?? Status;
    }

    protected virtual void Run() { }
}
