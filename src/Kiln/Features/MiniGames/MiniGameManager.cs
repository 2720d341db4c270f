using Hearth;

namespace zr;

/// <summary>Runs the one mini game that the start-up may offer, and claims its reward in the first scene.</summary>
public class MiniGameManager : Singleton<MiniGameManager>
{
    private IMiniGame? _game;
    private bool _isPlaying;

    public bool IsReady => _game is { IsReady: true };

    public void RegisterAllMessages() => ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_FIRST_ENTER_SCENE, OnFirstEnterScene);

    /// <summary>Empties the container, even if there is no game for it.</summary>
    /// <returns>False if no game has started.</returns>
    public bool StartGame(Transform? container)
    {
        GameDebug.Log("MiniGameManager.StartGame");
        if (_isPlaying || !container.IsAlive())
            return false;

        container.DestroyChildren();
        container.DetachChildren();
        _game = CreateGame(container);
        if (_game is null || _game.CheckFinish())
            return false;
        _game.StartGame();
        return _isPlaying = true;
    }

    /// <summary>Null everywhere but in Korea.</summary>
    public IMiniGame? CreateGame(Transform? container) => Const.Region == RegionType.KOREA ? new RainMiniGame(container) : null;

    public void Run() => _game?.Run();

    public void EndGame()
    {
        GameDebug.Log("MiniGameManager.EndGame");
        if (_isPlaying)
            _game?.EndGame();
        _isPlaying = false;
    }

    /// <summary>Also claims the reward of an earlier run of the program.</summary>
    public void TryGetGameReward()
    {
        (_game ?? CreateGame(null))?.TryGetGameReward();
        _game = null;
    }

    private void OnFirstEnterScene(CEventBaseArgs? args)
    {
        GameDebug.Log("MiniGameManager.OnFirstEnterScene");
        TryGetGameReward();
    }
}
