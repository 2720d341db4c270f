using System.Numerics;
using Hearth;
using Net;

namespace zr;

/// <summary>Shows the <see cref="RainGame"/>, and keeps its score until the server can reward it.</summary>
public class RainMiniGame(Transform? container) : IMiniGame
{
    /// <summary>Keys in the game's own file of preferences.</summary>
    public const string ScoreKey = "RainMiniGameScore", GameFinishKey = "RainMiniGameFinish", GetRewardKey = "RainMiniGameGetReward";

    private const string Template = "MiniGame/RainGame";

    private RainGame? _rain;

    /// <summary>Also true without a game, so that the start-up does not wait for one.</summary>
    public bool IsReady => !_rain.IsAlive() || _rain.IsReady();

    private static UserPlayerPrefs Prefs => UserPlayerPrefs.Instance;

    /// <summary>Whether the game was finished once; it is then no longer offered.</summary>
    public static bool IsFinish() => Prefs.GetInt(GameFinishKey, 0) != 0;

    public bool CheckFinish() => IsFinish();

    public void SetGameFinish()
    {
        Prefs.SetInt(GameFinishKey, 1);
        Prefs.Save();
    }

    public void StartGame()
    {
        if (Application.Assets.LoadBuiltIn<SceneObject>(Template) is not { } template)
        {
            GameDebug.Log("Load fail");
            return;
        }

        var game = EngineObject.Clone(template);
        game.SetActive(true);
        game.Transform.SetParent(container, false);
        (game.Transform.LocalScale, game.Transform.LocalPosition) = (Vector3.One, Vector3.Zero);
        game.Transform.Rect?.SizeDelta = Vector2.Zero;
        _rain = game.GetComponent<RainGame>();
    }

    public void Run()
    {
        if (_rain.IsAlive())
            _rain.Run();
    }

    public void EndGame()
    {
        if (_rain.IsAlive())
            _rain.EndGame();
        Prefs.SetInt(ScoreKey, Application.Preferences.GetInt(RainGame.GameKey));
        Prefs.Save();
    }

    public void TryGetGameReward()
    {
        var (score, isUnclaimed) = (Prefs.GetInt(ScoreKey, 0), Prefs.GetInt(GetRewardKey, 0) == 0);
        GameDebug.Log($"MiniGameManager.TryGetGameReward {score}  {isUnclaimed}");
        if (!isUnclaimed || score <= 0)
            return;

        Prefs.SetInt(ScoreKey, 0);
        NetClient.BaseClient.Send(new C2SMiniMoneyRain { num = (uint)score });
        GameDebug.Log("MiniGameManager.TryGetGameReward " + score);
        Prefs.SetInt(GetRewardKey, 1);
        Prefs.Save();
    }
}
