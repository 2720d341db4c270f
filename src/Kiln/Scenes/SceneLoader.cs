using System.Collections;
using Hearth;
using KilnEngine;
using zpatch;
using zr;
using zr.ui.wui;

/// <summary>Loads the engine's scene for a switch and moves the loading bar; downloads the scene's resources if they are missing.</summary>
[ScriptVisible]
public partial class SceneLoader : Behaviour
{
    private const float TipSeconds = 30;

    private readonly List<string> _tips = [];
    private float _tipTime;
    private bool _isInPatch;
    private Routine? _loading;

    /// <summary>Asks about downloads; null until the first question.</summary>
    private MessageBoxUI? _box;

    public static SceneLoader? Instance { get; private set; }

    public bool IsLoading { get; private set; }

    /// <summary>The last switch's scene is missing or damaged, as logged; the previous scene is still loaded.</summary>
    public bool HasFailed => _loading != null && !IsLoading
        && ResourceLoader.Instance?.sceneLoadAsyncOp is null or { Done: true } && SceneHelp.loadedLevelName != SceneHelp.Instance.CurSceneName;

    protected override void OnCreated() => Instance = this;

    protected override void OnUpdate()
    {
        if (!IsLoading || _isInPatch)
            return;

        AdvanceTips();
        if (ResourceLoader.Instance?.sceneLoadAsyncOp is { } operation)
            UIManager.Instance.UpdateLoadingBar((operation.Done ? 1 : operation.Progress) * EngineShare);
    }

    protected override void OnDestroyed()
    {
        UIManager.Instance.UpdateLoadingBar(EngineShare);
        if (Instance == this)
            Instance = null;
    }

    /// <summary>Share of the loading bar for the engine's load; the rest belongs to a streamed map's parts.</summary>
    private static float EngineShare =>
        SceneHelp.Instance.MapInfo is { IsDynamic: true } && QuadTreeSceneManager.Instance is { } parts
            ? 1 - parts.StartLoadPercentage
            : 1;

    /// <summary>Loads the scene of the current switch; abandons a load still in progress.</summary>
    public void Load()
    {
        if (MainGame.GetGlobalComp() is not { } host || !host.IsAlive())
            return;

        _loading?.Stop();
        // The abandoned load may have left a question on the screen, and would never get the answer.
        _box?.Close();
        _isInPatch = false;
        IsLoading = true;
        Clear();
        _loading = host.StartRoutine(LoadRoutine());
    }

    public void Clear()
    {
        Game.Instance.SetLoadAsyncOp(null);
        _tipTime = 0;
        _tips.Clear();
        foreach (var row in DBManager.Instance.QuerySqliteTable<string>(GlobalConfig.DBFile, "tips"))
            _tips.AddRange(row.Values);
    }

    public void SetRandomTip()
    {
        if (_tips.Count > 0)
            UIManager.Instance.SetLoadingTip(_tips[Application.Random.Range(0, _tips.Count)]);
    }

    private IEnumerator LoadRoutine()
    {
        var (path, name) = (SceneHelp.Instance.CurSceneResPath, SceneHelp.Instance.CurSceneName);
        if (!ZPatchManager.Instance.IsAssetDownloaded(path, out var patch))
            yield return DownloadScene(patch);

        var loader = ResourceLoader.Instance!;
        loader.sceneLoadAsyncOp = null;
        if (QuadTreeSceneManager.Instance is { } parts)
            parts.StartLoadPercentage = Application.Random.Range(0.1f, 0.3f);
        SetRandomTip();
        yield return loader.load_scene(path, name, null);

        // Null for a scene that cannot be loaded.
        if (loader.sceneLoadAsyncOp is { } operation)
            Game.Instance.SetLoadAsyncOp(operation);
        IsLoading = false;
    }

    private void AdvanceTips()
    {
        if (_tips.Count == 0)
            return;
        _tipTime += Application.Clock.Delta;
        if (_tipTime < TipSeconds)
            return;
        _tipTime = 0;
        SetRandomTip();
    }
}
