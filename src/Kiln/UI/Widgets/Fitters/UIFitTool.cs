using Hearth;

/// <summary>Knows whether the screen has a notch.</summary>
[ScriptVisible]
public class UIFitTool : Tessel.Singleton<UIFitTool>
{
    public static bool IsFringeScreen { get; set; }

    public bool IsFitIphoneXResolution() => IsFringeScreen;
}
