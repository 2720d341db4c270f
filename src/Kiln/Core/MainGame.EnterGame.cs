/*
 * Carries the program from the start-up scene to a running game as a chain of routines. EnterGame
 * creates the persistent "Core" object, lets Prepare fill it with loaders, scripts, audio, texts
 * and the interface root, then initialises the game and hands over to StartPlaying. The order
 * matters: assets load through GlobalComp, which exists only after AddLoaders, and the state
 * machine calls into scripts, which Prepare has started by then. Prepare accepts a null start-up
 * loader, so it also works without the start-up scene.
 */
using System.Collections;
using Hearth;
using KilnEngine;
using KilnFirstPass;

namespace zr;

public static partial class MainGame
{
    private const string MixerPath = "Assets/Res/Sound/AudioMixer.mixer";
    private const string EmojiPath = "Assets/Res/L_UI/Textures/Emoji/Output/emoji.txt";
    private const string UIRootPath = "Assets/Res/L_UI/Widget/Preset/UIRoot.template";

    /// <summary>
    /// Survives a second Prepare, and is cleared only by Forget.
    /// </summary>
    private static bool _deviceAdapted;

    /// <summary>Leads from the start-up scene into the game, once the tables are loaded.</summary>
    public static IEnumerator EnterGame()
    {
        ControlServerLogHelper.Instance.PostPlayerFollowRecord(PlayerFollowRecordSceneId.PreloadResStart, "", false);
        var core = CreateCore();
        var startup = NewInitSceneLoader.Instance;
        yield return Prepare(core, startup);

        // Each large step gets its own frame, so that the picture keeps moving.
        yield return null;
        // Registers the network messages and listeners, before StartPlaying lets the frame run.
        Game.Instance.Init();
        yield return null;
        if (Game.Instance.IsSkillEditorScene)
            yield return GlobalComp!.load_scene(
                $"Assets/Res/L_Map/Scenes/{GlobalConst.DefaultTestScene}.scn", GlobalConst.DefaultTestScene, null);

        // No waiting from here on: this routine runs on the component that is destroyed.
        if (startup.IsAlive())
            EngineObject.DestroyNow(startup.SceneObject);
        // A plain call, not a routine, so it finishes in the same step in which the start-up
        // scene's object is destroyed.
        StartPlaying(core);
    }

    /// <summary>Sets up loaders, scripts and interface, for the game's first state and for tools that show windows without a login.</summary>
    internal static IEnumerator Prepare(SceneObject core, NewInitSceneLoader? startup)
    {
        // Comes first because WaitForAssets and the loads below need GlobalComp, the resource
        // loader added here.
        AddLoaders(core, startup);
        if (startup.IsAlive())
            yield return startup.WaitForAssets(GlobalComp!);
        _ = RedPointDataMgr.Instance;
        _ = LockIconDataMgr.Instance;

        var lua = core.AddComponent<LuaClient>();
        // Waits until the scripts are up; InitFSM later calls their Main_InitFSM.
        yield return GlobalComp!.StartRoutine(lua.InitRoutine());
        yield return null;

        CullManager.Instance.Factor = 1;
        AdaptToDevice();
        yield return LoadAudio(core);
        yield return LoadTexts();
        yield return LoadInterface();
    }

    internal static SceneObject CreateCore()
    {
        // Must outlive scene changes, since it carries the loaders, Heart and the audio. The SDK
        // also addresses its messages to this name.
        CoreObject = new SceneObject("Core") { KeptAcrossScenes = true };
        HeartBehavior = CoreObject.AddComponent<Heart>();
        AssemblyBridge.Instance.TimelinePlayableEmployee = new TimelinePlayableEmployee();
        return CoreObject;
    }

    private static void AddLoaders(SceneObject core, NewInitSceneLoader? startup)
    {
        var loader = core.AddComponent<ResourceLoader>();
        // Without a start-up loader, the version and the server's bundle info keep the loader's
        // own defaults.
        if (startup.IsAlive())
        {
            loader.BundleVersion = startup.BundleVersion;
            loader.ServerBundleInfo = startup.g_server_bundle_info;
        }

        core.AddComponent<ResourceUtilEx>();
        // Runs after the version and bundle info are handed over, so that init can already find
        // them.
        loader.init();
        core.AddComponent<ObjCachePoolMgr>();
        core.AddComponent<SceneLoader>();
        core.AddComponent<ActorManager>();
        HttpRequest.Instance = core.AddComponent<HttpRequest>();
        core.AddComponent<QuadTreeSceneManager>();
        core.AddComponent<PushManager>();
    }

    private static void AdaptToDevice()
    {
        // Setting the flag before the work makes this run once, however often Prepare is called.
        if (_deviceAdapted)
            return;
        _deviceAdapted = true;
        QualitySetting.DeviceAdaptation();
    }

    private static IEnumerator LoadAudio(SceneObject core)
    {
        var handle = new AssetResource();
        yield return GlobalComp!.load_asset(MixerPath, typeof(AudioMixer), handle);
        // The cast yields null when the mixer did not load, and InitMixer receives that null.
        AudioManager.Instance.InitMixer(handle.asset as AudioMixer);

        var source = core.AddComponent<AudioSource>();
        source.PlayOnActivation = true;
        source.Loop = true;
        // Needs the mixer from above, so the group is looked up only after InitMixer.
        source.Group = AudioManager.Instance.GetAudioMixerGroup("Music");
        core.AddComponent<BackGroundAudio>().Init();
    }

    private static IEnumerator LoadTexts()
    {
        // Simplified Chinese skips this load; any other language waits for its file before the
        // emoji texts.
        if (Const.Language != LanguageType.SIMPLE_CHINESE)
            yield return GameLocalizeHelper.CoLoadLocalizeFile(LocalizeManager.Instance.GetLocalizationCfgFilePath(Const.Language));

        yield return LoadText(EmojiPath, text => EmojiTxt = text, "emmoji.txt load failed.");
        yield return LoadText(EmojiText.GetEmojiTextName(EmojiText.EmojiMaterialType.EquipTips),
            text => EmojiTxtEquipTips = text, "emoji_equipTips.txt load failed.");
    }

    private static IEnumerator LoadText(string path, Action<TextAsset> keep, string onFailure)
    {
        var handle = new AssetResource();
        yield return GlobalComp!.load_asset(path, typeof(TextAsset), handle);
        // A failed or wrongly typed asset is only logged: the property keeps its old value, null
        // on a first start, and the start goes on.
        if (handle.asset is TextAsset text)
            keep(text);
        else
            GameDebug.LogError(onFailure);
    }

    private static IEnumerator LoadInterface()
    {
        var handle = new TemplateResource();
        yield return GlobalComp!.load_template(UIRootPath, handle);
        // Ends only this routine; Prepare and EnterGame carry on without an interface.
        if (!handle.obj_.IsAlive())
        {
            GameDebug.LogError("no interface: " + UIRootPath);
            yield break;
        }

        // High above every map.
        handle.obj_.Transform.Position = new(0, 1000, 0);
        handle.obj_.KeptAcrossScenes = true;
    }

    private static void StartPlaying(SceneObject core)
    {
        // The machine has to exist before mIsInited lets the frame do its work, otherwise the
        // first frame would meet no state.
        Game.Instance.InitFSM();
        Game.Instance.mIsInited = true;
        Application.Clock.TargetFrameRate = PlayFrameRate;
        if (Const.IsDevelopmentBuild)
            Kiln.DeveloperTools.AddTo(core);
        core.AddComponent<FPSRespond>().FPSUpdateWaitTime = 15;
        core.AddComponent<FPSNotice>();

        var reports = ControlServerLogHelper.Instance;
        reports.PostPlayerFollowRecord(PlayerFollowRecordSceneId.PreloadResEnd, "", true);
        reports.PostBrightlineEventAction(BrightlineMarkEnum.load_res);
        reports.GetChannelList(0);
        reports.GetServerList();
    }
}
