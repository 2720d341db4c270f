using Hearth;

/// <summary>Lights a figure that is shown inside a window. Not built yet.</summary>
public partial class PreviewLight : Behaviour
{
    public static void SelectLight(uint sceneType, uint lightType)
    {
    }

    public static void CloseAllLight()
    {
    }
}
