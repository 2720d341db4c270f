namespace Loom.Runtime;

// Editors and scripts make nodes by name with these. Loading does not: it knows a fixed list of kinds.

/// <summary>Makes actions of one kind; the base makes none.</summary>
public class IActionFactory
{
    public virtual IAction? Create() => null;
}

/// <summary>Makes actions of the kind <typeparamref name="T"/>.</summary>
public class ActionFactory<T> : IActionFactory where T : IAction, new()
{
    public override IAction Create() => new T();
}

/// <summary>Makes conditions of one kind; the base makes none.</summary>
public class IConditionFactory
{
    public virtual ICondition? Create() => null;
}

/// <summary>Makes conditions of the kind <typeparamref name="T"/>.</summary>
public class ConditionFactory<T> : IConditionFactory where T : ICondition, new()
{
    public override ICondition Create() => new T();
}

/// <summary>Makes actions by the name of their kind.</summary>
[Hearth.ScriptVisible]
public class IActionCreator
{
    public Dictionary<string, IActionFactory> Factories { get; } = [];

    public IAction? CreateAction(string name) => Factories.GetValueOrDefault(name)?.Create();
}

/// <summary>Makes conditions by the name of their kind.</summary>
[Hearth.ScriptVisible]
public class IConditionCreator
{
    public Dictionary<string, IConditionFactory> Factories { get; } = [];

    public ICondition? CreateCondition(string name) => Factories.GetValueOrDefault(name)?.Create();
}
