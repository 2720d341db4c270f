/*
 * Asks the parent step to point at the joystick once the main panel and the guide window are both
 * there; until then start-up returns false and nothing is shown.
 */
using Hearth;

namespace Guide.Trigger;

/// <summary>A move of the joystick.</summary>
[ScriptVisible]
public sealed class GuideTriggerUseJoyStick : ITrigger
{
    /// <summary>Stored, but not used.</summary>
    public string WidgetPath = "";

    public GuideTriggerUseJoyStick(int type, string param) : base(type) => Init(param);

    public override void Init(string param) => WidgetPath = param;

    public override bool TryToStartUp()
    {
        if (!IsMainUIReady())
            return false;
        if (TriggerType == (int)ETriggerType.USE_JOYSTICK)
            Parent?.GuideJoy(null);
        return true;
    }
}
