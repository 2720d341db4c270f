using Hearth;

namespace Guide;

/// <summary>Base of the conditions that must hold for a step to start and to stay on the screen.</summary>
[ScriptVisible]
public abstract class ICondition(int type)
{
    /// <summary>One of <see cref="ECondtionType"/>.</summary>
    public int ConditionType { get; set; } = type;

    /// <summary>Reads the parameter from the table.</summary>
    public abstract void Init(string param);

    /// <param name="step">The step it belongs to.</param>
    public abstract bool IsAchieve(Step step);
}
