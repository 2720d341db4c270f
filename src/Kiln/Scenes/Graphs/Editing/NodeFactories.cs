namespace Loom.Runtime;

// Editors and scripts use these to create nodes by name. Loading does not: it has a fixed list of kinds.

/// <summary>Creates actions of one kind; the base returns null.</summary>
public class IActionFactory
{
    public virtual IAction? Create() => null;
}

/// <summary>Creates actions of the kind <typeparamref name="T"/>.</summary>
public class ActionFactory<T> : IActionFactory where T : IAction, new()
{
    public override IAction Create() => new T();
}

/// <summary>Creates conditions of one kind; the base returns null.</summary>
public class IConditionFactory
{
    public virtual ICondition? Create() => null;
}

/// <summary>Creates conditions of the kind <typeparamref name="T"/>.</summary>
public class ConditionFactory<T> : IConditionFactory where T : ICondition, new()
{
    public override ICondition Create() => new T();
}

/// <summary>Creates actions by the name of their kind.</summary>
[Hearth.ScriptVisible]
public class IActionCreator
{
    public Dictionary<string, IActionFactory> Factories { get; } = [];

    public IAction? CreateAction(string name) => Factories.GetValueOrDefault(name)?.Create();
}

/// <summary>Creates conditions by the name of their kind.</summary>
[Hearth.ScriptVisible]
public class IConditionCreator
{
    public Dictionary<string, IConditionFactory> Factories { get; } = [];

    public ICondition? CreateCondition(string name) => Factories.GetValueOrDefault(name)?.Create();
}
