namespace Loom.Runtime;

/// <summary>A switch that the designer sets in the graph.</summary>
public class ToggleCondition : ICondition
{
    public bool Toggle;

    /// <summary>Only a label.</summary>
    public string? Name;

    public override bool Check() => Toggle;
}

/// <summary>For testing a graph: each check counts down, starting over at 0, and holds in the upper half.</summary>
public class TestCondition : ICondition
{
    private const uint Full = 60;

    public uint HP;

    /// <summary>Stored, but not used.</summary>
    public bool IsNew;

    public override bool Check()
    {
        HP = HP == 0 ? Full : HP - 1;
        return HP > Full / 2;
    }
}

/// <summary>For testing a graph: does nothing and succeeds.</summary>
public class TestAction : IAction;
