namespace zr;

/// <summary>The events by which the player takes over, so that everything automatic must end.</summary>
internal static class PlayerControl
{
    /// <summary>The events of the joystick, a tap on the ground and a skill button.</summary>
    public static ReadOnlySpan<ClientEvent> Events =>
        [ClientEvent.CE_PLAYERCONTROLED, ClientEvent.CE_CLICKCOLLISION, ClientEvent.CE_TRIGGER_SKILL_CLICK_BUTTON];
}
