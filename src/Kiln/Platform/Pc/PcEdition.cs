using Corvid;
using Hearth;
using Kiln.Protocol;

namespace zr;

/// <summary>Sets up the edition for computers according to the settings, and keeps its link to the hall or the launcher.</summary>
public sealed class PcEdition : Behaviour
{
    private static PcEdition? _running;

    private QQGameManager? _hall;

    static PcEdition() => Kiln.Singletons.Register(() => _running = null);

    /// <summary>The channel that the settings name; <see cref="PCReleaseChannelType.NotPCRelease"/> in other editions.</summary>
    public static PCReleaseChannelType Channel => KilnSettings.Current.Platform.Edition == Edition.PCRelease
        ? Array.Find(Enum.GetValues<PCReleaseChannelType>(), channel => channel.ToString() == Settings.Channel)
        : PCReleaseChannelType.NotPCRelease;

    private static PcSettings Settings => KilnSettings.Current.Pc;

    /// <summary>Called before the first use of the bridge. In other editions it only notes that they are not for computers.</summary>
    public static void Begin()
    {
        Const.PCReleaseChannel = Channel;
        Const.IsPCRelease = Channel != PCReleaseChannelType.NotPCRelease;
        Const.IsPCReleaseTest = Const.IsPCRelease && Settings.IsTest;
        Const.IsSandBox = Const.IsPCRelease && Settings.IsSandBox;
        Log.Detail($"NewInitSceneLoader.InitPCReleaseConfig, PCReleaseChannel:{Const.PCReleaseChannel}");
        Log.Detail($"NewInitSceneLoader.InitPCReleaseConfig, IsPCRelease:{Const.IsPCRelease}");
        Log.Detail($"NewInitSceneLoader.InitPCReleaseConfig, IsPCReleaseTest:{Const.IsPCReleaseTest}");
        DeviceInfoUtil.Init();
        if (Const.IsPCRelease && !_running.IsAlive())
            _running = new SceneObject(nameof(PcEdition)) { KeptAcrossScenes = true }.AddComponent<PcEdition>();
    }

    /// <summary>Starts the timer for the hall's login again, because the end of a session destroys all timers.</summary>
    internal static void ResetRenewal(bool isReconnect)
    {
        if (_running.IsAlive())
            _running._hall?.Reset(isReconnect);
    }

    /// <summary>Ends the program without asking the player.</summary>
    internal static void ForceQuit()
    {
        Game.Instance.ForceQuitGame = true;
        Application.Quit();
    }

    protected override void OnCreated()
    {
        var (sdk, config) = MakeChannel(Settings.ChannelFile, Settings.ChannelMember);
        SDKManager.Instance.SetCompBehaviour(this);
        SDKManager.Instance.Init(sdk, config);
        SDKManager.Instance.InitSDK(null, null);
        if (sdk is KestrelNimboSDK)
            _NimboManager.Instance.RegisterMessages();
        else if (sdk is KestrelQQGameSDK)
            LinkToHall();
    }

    protected override void OnUpdate() => _hall?.Update();

    protected override void OnApplicationQuit()
    {
        _hall?.OnDestroy();
        if (Const.PCReleaseChannel == PCReleaseChannelType._Nimbo && !Const.IsPCReleaseTest)
            TakeLeaveOfLauncher();
    }

    private static (SDKInterface, Corvid.SDKConfig) MakeChannel(string file, string member) => Const.PCReleaseChannel switch
    {
        PCReleaseChannelType.QQGame => (new KestrelQQGameSDK(), new KestrelQQGameSDKConfig(file, member)),
        PCReleaseChannelType._Nimbo => (new KestrelNimboSDK(), new KestrelNimboSDKConfig(file, member)),
        PCReleaseChannelType.Steam => (new KestrelSteamSDK(), new KestrelSteamConfig(file, member)),
        _ => (new KestrelCorvidSDK(), new KestrelCorvidSDKConfig(file, member)),
    };

    private static void TakeLeaveOfLauncher()
    {
        try
        {
            _NimboManager.Instance.OnDestroy();
        }
        catch (TypeLoadException)
        {
            Log.Warning("cannot tell the launcher that the game ends: its library is missing");
        }
    }

    private void LinkToHall()
    {
        _hall = QQGameManager.Instance;
        _hall.RegisterMessages();
        _hall.Reset(false);
    }
}
