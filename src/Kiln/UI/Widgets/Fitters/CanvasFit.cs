using Hearth;

/// <summary>Makes a canvas match the height of wide screens, and the width of all others.</summary>
[ScriptVisible]
public class CanvasFit : Behaviour
{
    internal const float ReferenceAspect = 1.778f;

    internal static float ScreenAspect => (float)Application.Screen.Width / Application.Screen.Height;

    internal static float ScreenMatch => ScreenAspect > ReferenceAspect ? 1 : 0;

    public void SetCanvasInfo() => GetComponent<CanvasScaler>()?.Match = ScreenMatch;

    protected override void OnStart() => SetCanvasInfo();
}
