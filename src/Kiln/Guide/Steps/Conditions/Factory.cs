using Hearth;

namespace Guide.Condition;

/// <summary>Makes the conditions of a step from its row.</summary>
[ScriptVisible]
public static class Factory
{
    /// <summary>Null for an unknown kind.</summary>
    public static ICondition? CreateCondition(ECondtionType type, string param) => type switch
    {
        ECondtionType.WIDGET_IS_SHOW => new WidgetIsShow((int)type, param),
        ECondtionType.SYSBTN_IS_SHOW => new GuideConditionSysBtnIsShow((int)type, param),
        _ => null,
    };
}
