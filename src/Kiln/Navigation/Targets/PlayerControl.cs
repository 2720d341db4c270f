namespace zr;

/// <summary>What tells that the player has taken over, so that whatever ran by itself must end.</summary>
internal static class PlayerControl
{
    /// <summary>The joystick, a tap on the ground and a skill button.</summary>
    public static ReadOnlySpan<ClientEvent> Events =>
        [ClientEvent.CE_PLAYERCONTROLED, ClientEvent.CE_CLICKCOLLISION, ClientEvent.CE_TRIGGER_SKILL_CLICK_BUTTON];
}
