using Hearth;

namespace zr;

/// <summary>Owner of the loaded scene: what it is, and whether another is on its way.</summary>
[ScriptVisible]
public partial class SceneHelp : Singleton<SceneHelp>
{
    /// <summary>How far the parts of a streamed map are.</summary>
    public enum LoadQuadTreeSceneState
    {
        NoStartLoading = 1,
        Loading = 2,
        LoadFinished = 3,
    }

    /// <summary>Name of the engine's active scene, which a switch that has only begun does not change.</summary>
    public static string loadedLevelName => Application.Scenes.Active.Name;

    /// <summary>From the start of a full switch until the engine's load is done.</summary>
    public bool IsSwitchingScene { get; set; }

    public bool IsDestroyingSceneData { get; private set; }

    /// <summary>The loading screen goes by itself once the scene is ready.</summary>
    public bool AutoHideLoadingUI { get; set; }

    public string CurSceneName { get; private set; } = "";

    public string CurSceneResPath { get; private set; } = "";

    /// <summary>Of the last switch by map id.</summary>
    public DBMap.MapInfo? MapInfo { get; private set; }

    /// <summary>Set by the scripts before a switch of instance that loads another engine scene.</summary>
    public bool WillSwitchScene { get; set; }

    /// <summary>Instance of the current scene and of the one before, both set by the scripts.</summary>
    public uint CurSceneID { get; set; }

    public uint PreSceneID { get; set; }

    public LoadQuadTreeSceneState IsLoadingQuadTreeScene { get; set; } = LoadQuadTreeSceneState.NoStartLoading;
}
