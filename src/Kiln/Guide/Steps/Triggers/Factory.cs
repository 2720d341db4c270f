using Hearth;

namespace Guide.Trigger;

/// <summary>Makes the trigger of a step from its row.</summary>
[ScriptVisible]
public static class Factory
{
    /// <summary>Null for an unknown kind. Throws if the parameter is not the number that the kind needs.</summary>
    public static ITrigger? CreateTrigger(ETriggerType type, string param) => type switch
    {
        ETriggerType.CLICK_WIDGET or ETriggerType.CLICK_MASK => new GuideTriggerClick((int)type, param),
        ETriggerType.CLICK_IN_BAG => new GuideTriggerClickInBag((int)type, param),
        ETriggerType.CLICK_SYS_BTN => new ClickSysBtn((int)type, param),
        ETriggerType.USE_JOYSTICK => new GuideTriggerUseJoyStick((int)type, param),
        _ => null,
    };
}
