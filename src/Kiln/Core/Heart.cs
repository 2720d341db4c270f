using Hearth;

namespace zr;

/// <summary>Drives the game from the engine: its frame, its movement input, and what happens to the application.</summary>
[ScriptVisible]
public partial class Heart : Behaviour
{
    private readonly Game _game = Game.Instance;

    /// <summary>Confirmed requests to quit.</summary>
    private int _quitCount;

    protected override void OnUpdate() => _game.Update();

    protected override void OnLateUpdate() => GameInput.Instance.Update();

    protected override void OnApplicationFocus(bool focused) =>
        ClientEventMgr.Instance.FireEvent(ClientEvent.CE_APPLICATION_FOCUS, new CEventBaseArgs(focused));

    protected override void OnApplicationPause(bool paused) =>
        ClientEventMgr.Instance.FireEvent(ClientEvent.CE_APPLICATION_PAUSE, new CEventBaseArgs(paused));

    protected override void OnApplicationQuit() => _game.Quit(false);

    public void ConfirmQquitGame(CEventBaseArgs? args)
    {
        _quitCount++;
        Application.Quit();
    }

    public void CancelQuitGame(CEventBaseArgs? args) => _quitCount = 0;
}
