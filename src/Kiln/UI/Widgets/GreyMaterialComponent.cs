using Hearth;

/// <summary>Greys the graphics of its object.</summary>
public partial class GreyMaterialComponent : Behaviour
{
    public bool IsGrey { get; set; }
}
