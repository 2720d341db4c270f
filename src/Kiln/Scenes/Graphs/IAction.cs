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

    /// <summary>The whole chain, first to last.</summary>
    public void Init()
    {
        OnInit();
        ChildAction?.Init();
    }

    /// <summary>The whole chain, last to first.</summary>
    public void Destroy()
    {
        ChildAction?.Destroy();
        ChildAction = null;
        OnDestroy();
    }

    /// <summary>Runs the whole chain, whatever each action answers; the last one's result counts. A chain that is destroyed meanwhile ends.</summary>
    public NodeStatus Update()
    {
        Status = Execute();
        return ChildAction?.Update() ?? Status;
    }

    protected virtual void Run() { }
}
