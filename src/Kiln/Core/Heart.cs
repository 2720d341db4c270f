using Hearth;

namespace zr;

/// <summary>Connects the engine to the game: its frame, movement input and application events.</summary>
[ScriptVisible]
public partial class Heart : Behaviour
{
    private readonly Game _game = Game.Instance;

    protected override void OnUpdate() => _game.Update();

    protected override void OnLateUpdate() => GameInput.Instance.Update();

    protected override void OnApplicationFocus(bool focused) =>
        ClientEventMgr.FireWith(ClientEvent.CE_APPLICATION_FOCUS, focused);

    protected override void OnApplicationPause(bool paused) =>
        ClientEventMgr.FireWith(ClientEvent.CE_APPLICATION_PAUSE, paused);

    protected override void OnApplicationQuit() => _game.Quit(false);

    public void ConfirmQquitGame(CEventBaseArgs? args) => Application.Quit();

    /// <summary>Does nothing: the game simply goes on.</summary>
    public void CancelQuitGame(CEventBaseArgs? args)
    {
    }
}
