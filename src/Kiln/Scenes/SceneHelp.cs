using Hearth;

namespace zr;

/// <summary>Knows the current scene and its rules, and switches to others.</summary>
[ScriptVisible]
public partial class SceneHelp : Singleton<SceneHelp>
{
    /// <summary>Loading progress of a streamed map's parts.</summary>
    public enum LoadQuadTreeSceneState
    {
        NoStartLoading = 1,
        Loading = 2,
        LoadFinished = 3,
    }

    /// <summary>Name of the engine's active scene; it stays the same while a switch has only begun.</summary>
    public static string loadedLevelName => Application.Scenes.Active.Name;

    /// <summary>True from the start of a full switch until the engine has loaded the scene.</summary>
    public bool IsSwitchingScene { get; set; }

    public bool IsDestroyingSceneData { get; private set; }

    /// <summary>The loading screen closes by itself once the scene is ready.</summary>
    public bool AutoHideLoadingUI { get; set; }

    public string CurSceneName { get; private set; } = "";

    public string CurSceneResPath { get; private set; } = "";

    /// <summary>Map of the last switch by map id.</summary>
    public DBMap.MapInfo? MapInfo { get; private set; }

    /// <summary>Set by scripts before an instance switch that loads another engine scene.</summary>
    public bool WillSwitchScene { get; set; }

    /// <summary>Id of the current instance, set by scripts.</summary>
    public uint CurSceneID { get; set; }

    /// <summary>Id of the previous instance, set by scripts.</summary>
    public uint PreSceneID { get; set; }

    public LoadQuadTreeSceneState IsLoadingQuadTreeScene { get; set; } = LoadQuadTreeSceneState.NoStartLoading;
}
