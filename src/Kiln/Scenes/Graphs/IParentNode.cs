namespace Loom.Runtime;

/// <summary>A node with a check. If it passes, the node runs its actions or, if it has none, the first condition that passes.</summary>
public abstract class IParentNode : IBaseNode
{
    public List<ICondition> Conditions { get; } = [];

    /// <summary>The first action of a chain.</summary>
    public IAction? Action { get; set; }

    /// <summary>The result of the check that makes the node pass.</summary>
    private protected virtual bool Expected => true;

    public virtual bool Check() => false;

    public void Init()
    {
        OnInit();
        Action?.Init();
        for (var i = 0; i < Conditions.Count; i++)
            Conditions[i].Init();
    }

    public void Destroy()
    {
        Action?.Destroy();
        Action = null;
        for (var i = 0; i < Conditions.Count; i++)
            Conditions[i].Destroy();
        Conditions.Clear();
        OnDestroy();
    }

    public NodeStatus Update()
    {
        if (Check() != Expected)
            return Status = NodeStatus.NONE;

        Status = NodeStatus.RUNNING;
        if (Action != null)
            return Status = Action.Update();

        // By index: a script's check may destroy the graph.
        for (var i = 0; i < Conditions.Count; i++)
        {
            if (Conditions[i].Update() is not NodeStatus.NONE and var result)
                return Status = result;
        }

        return NodeStatus.RUNNING;
    }

    /// <summary>Sets the status of all conditions below the node, at any depth.</summary>
    public void SetChildrenStatus(NodeStatus status)
    {
        foreach (var condition in Conditions)
        {
            condition.Status = status;
            condition.SetChildrenStatus(status);
        }
    }

    public void AddCondition(ICondition condition) => Conditions.Add(condition);

    public void RemoveCondition(ICondition condition) => Conditions.Remove(condition);
}

/// <summary>A check on the game's state, with the nodes that follow from it.</summary>
public abstract class ICondition : IParentNode
{
    /// <summary>If false, the check is inverted.</summary>
    public bool IsYes = true;

    private protected override bool Expected => IsYes;
}
