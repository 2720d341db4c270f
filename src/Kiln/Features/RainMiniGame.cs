namespace zr;

/// <summary>The game that is played while the first resources arrive. Not built yet.</summary>
public partial class RainMiniGame
{
    /// <summary>It is offered only until it was finished once.</summary>
    public static bool IsFinish() => UserPlayerPrefs.Instance.GetInt("RainMiniGameFinish", 0) != 0;
}
