using Hearth;

/// <summary>An outline whose colour the game sets, such as that of an honour.</summary>
[ScriptVisible]
public class OutlineEx : Outline
{
    public Color OutlineColor
    {
        get => Color;
        set => Color = value;
    }
}
