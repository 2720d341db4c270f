using Hearth;

/// <summary>Sets the frame rate of the game as soon as its object is there.</summary>
/// <remarks>The clock itself keeps physics steps at 0.1 s, and frames at 0.16 s at most.</remarks>
public class LockFrame : Behaviour
{
    protected override void OnCreated() => Application.Clock.TargetFrameRate = zr.Const.G_FPS;
}
