using Hearth;

/// <summary>Sets the game's frame rate when its object is created.</summary>
/// <remarks>The clock itself fixes physics steps at 0.1 s, and limits frames to 0.16 s.</remarks>
public class LockFrame : Behaviour
{
    protected override void OnCreated() => Application.Clock.TargetFrameRate = zr.Const.G_FPS;
}
