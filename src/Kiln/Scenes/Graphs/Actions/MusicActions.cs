using zr;

namespace Loom.Runtime;

/// <summary>Pauses or resumes the music.</summary>
public class BGMAction : IAction
{
    public bool IsPause;

    protected override void Run() => AudioManager.Instance.PauseMusic(IsPause);
}

/// <summary>Stops the music.</summary>
public class KillBGMAction : IAction
{
    protected override void Run() => AudioManager.Instance.KillMusic();
}

/// <summary>Fades to another piece of music, or back to the scene's own.</summary>
public class TranMusicAction : IAction
{
    public bool IsTranIn;
    public string? ResPath;

    protected override void Run()
    {
        if (!IsTranIn)
            AudioManager.Instance.TransferOut();
        else if (!string.IsNullOrEmpty(ResPath))
            AudioManager.Instance.TransferMusic(ResPath);
    }
}
