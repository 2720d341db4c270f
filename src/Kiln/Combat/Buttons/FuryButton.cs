using Hearth;

/// <summary>Marks the place of the fury skill on the display; there is no such skill to cast.</summary>
[ScriptVisible]
public class FuryButton : Behaviour
{
    public static bool IsFurySkillReady() => false;
}
