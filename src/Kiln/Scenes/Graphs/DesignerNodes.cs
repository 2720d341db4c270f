namespace Loom.Runtime;

/// <summary>A switch that the designer sets in the graph.</summary>
public class ToggleCondition : ICondition
{
    public bool Toggle;

    /// <summary>Only a label.</summary>
    public string? Name;

    public override bool Check() => Toggle;
}

/// <summary>For trying a graph out: each check counts down, round and round, and holds in the upper half.</summary>
public class TestCondition : ICondition
{
    private const uint Full = 60;

    public uint HP;

    /// <summary>Only stored.</summary>
    public bool IsNew;

    public override bool Check()
    {
        HP = HP == 0 ? Full : HP - 1;
        return HP > Full / 2;
    }
}

/// <summary>For trying a graph out: it does nothing, and succeeds.</summary>
public class TestAction : IAction;
