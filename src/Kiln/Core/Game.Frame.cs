/*
 * Runs the game's work for each frame as one ordered table of named steps. Update walks the table
 * and hands the game to each step, which is how the static entries reach instance members such as
 * the scene load and the connections. A step sees what earlier steps changed in the same frame, so
 * moving an entry can change behaviour.
 */
using Hearth;
using Loom.Runtime;
using Net;
using SafeCoroutine;
using zr.ui.wui;

namespace zr;

public partial class Game
{
    private readonly record struct FrameStep(string Name, Action<Game> Run);

    /// <summary>The steps of a game frame, in order.</summary>
    private static readonly FrameStep[] _frame =
    [
        new("escape key", game => game.UpdateEscapeKey()),
        new("game machine", game => game._machine?.Update()),
        new("windows", _ => UIManager.Instance.Update()),
        new("scene loading", game => game.SceneLoadingUpdate()),
        new("timers", _ => Utils.TimerManager.GetInstance().Update()),
        new("decimal timers", _ => Utils.DecimalTimerManager.GetInstance().Update()),
        new("effects", _ => EffectManager.Instance.Update()),
        new("navigation", _ => TargetPathManager.Instance.Update()),
        new("instance", _ => InstanceManager.Instance.Update()),
        new("floating tips", _ => UINotice.Instance.Update()),
        new("team", _ => TeamManager.Instance.Update()),
        new("main map", _ => MainmapManager.Instance.Update()),
        new("timelines", _ => TimelineManager.Instance.Update()),
        new("shadows", _ => ShadowManager.Instance.Update()),
        new("guide", _ => GuideManager.Instance.Update()),
        new("voice", _ => VoiceManager.Instance.Update()),
        new("reconnect", _ => NetReconnect.Instance.Update()),
        new("role change", _ => ChangeRoleManager.Instance.Update()),
        new("level events", _ => LoomManager.Instance.Update()),
        new("fireworks", _ => MarryFireworkManager.Instance.Update()),
        new("reachability", _ => NetworkManager.Instance.Update()),
        new("main connection", game => game.UpdateMainConnection()),
        new("cross connection", game => game.UpdateCrossConnection()),
        new("routines", _ => CoroutineManager.Update(Application.Clock.Delta)),
        new("publisher's log", _ => Corvid.Debug.Update()),
    ];

    /// <summary>Runs one frame of the game. A manager that fails is logged, and the others still run.</summary>
    public void Update()
    {
        // Until the game is initialised no step runs, and that includes the timers and both
        // connections.
        if (!mIsInited)
            return;

        foreach (var step in _frame)
        {
            // The try sits inside the loop, so a step that throws loses only the rest of its own
            // work for this frame and is called again on the next. The log tells steps apart by
            // name, so keep the names distinct.
            try
            {
                step.Run(this);
            }
            catch (Exception failure)
            {
                GameDebug.LogException(step.Name, failure);
            }
        }
    }

    private void UpdateMainConnection()
    {
        if (IsNetMode())
            NetClient.BaseClient.Update();
    }

    private void UpdateCrossConnection()
    {
        // The cross-server client needs its toggle as well as net mode; the main client needs net
        // mode alone.
        if (IsNetMode() && NetClient.CrossToggle)
            NetClient.CrossClient.Update();
    }

    /// <summary>In Korea the key first closes windows. Otherwise the platform and the scripts decide what it does.</summary>
    private void UpdateEscapeKey()
    {
        // Reacts to the release of the key, so holding it down does not repeat the action.
        if (!Application.Input.KeyWentUp(KeyCode.Escape))
            return;

        // The region is tested first because TryCloseAllWindow acts as well as answers. When it
        // returns true, neither the bridge nor the listeners to the event learn of the key.
        if (Const.Region == RegionType.KOREA && UIManager.Instance.TryCloseAllWindow())
            return;

        var bridge = PQOSManager.getOSBridge();
        if (bridge.isBridgeEnable())
        {
            SDKControler.getSDKControler().sendRoleInfo2SDK(SDKControler.RoleLogout);
            bridge.checkBackBtnAction();
        }

        // Fired whether or not the bridge is enabled, so listeners must expect that the platform
        // has already acted on the same key.
        ClientEventMgr.Fire(ClientEvent.CE_ON_ESCAPE_CLICKED);
    }
}
