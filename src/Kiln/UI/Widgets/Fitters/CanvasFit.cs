using Hearth;

/// <summary>Lets a canvas match the height of wide screens and the width of all others.</summary>
[ScriptVisible]
public class CanvasFit : Behaviour
{
    internal const float ReferenceAspect = 1.778f;

    internal static float ScreenAspect => (float)Application.Screen.Width / Application.Screen.Height;

    public void SetCanvasInfo() => GetComponent<CanvasScaler>()?.Match = ScreenAspect > ReferenceAspect ? 1 : 0;

    protected override void OnStart() => SetCanvasInfo();
}
