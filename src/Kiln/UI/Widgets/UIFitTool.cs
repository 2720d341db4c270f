/// <summary>Fits windows to screens with a notch.</summary>
public partial class UIFitTool
{
    public static bool IsFringeScreen { get; set; }
}
