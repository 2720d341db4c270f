using Hearth;

namespace Guide;

/// <summary>Base of what must hold for a step to start, and to go on showing.</summary>
[ScriptVisible]
public abstract class ICondition(int type)
{
    /// <summary>One of <see cref="ECondtionType"/>.</summary>
    public int ConditionType { get; set; } = type;

    /// <summary>Takes the parameter of the table.</summary>
    public abstract void Init(string param);

    /// <param name="step">The one that it belongs to.</param>
    public abstract bool IsAchieve(Step step);
}
