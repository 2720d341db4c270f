using System.Globalization;
using System.Numerics;
using Hearth;
using zr;

/// <summary>Keeps the recently seen parts of a large map loaded, and releases the others.</summary>
/// <remarks>Each part is loaded and hidden by its <see cref="QuadTreeSpaceCube"/>.</remarks>
[ScriptVisible]
public partial class QuadTreeSceneManager : Behaviour
{
    private const int MostLowMemoryLines = 60;

    /// <summary>Cubes whose part is loaded, with the unscaled time when it was last shown; the least recently shown come first.</summary>
    private readonly List<(QuadTreeSpaceCube Cube, float Time)> _cached = [];

    private int _lowMemoryLines;

    public static QuadTreeSceneManager? Instance { get; private set; }

    /// <summary>Beyond this many parts, hidden ones are released; shown ones always stay.</summary>
    public int MAX_CACHE_NUM { get; set; }

    /// <summary>Seconds for which a hidden part is kept after it was last shown; also the time between two sweeps.</summary>
    public int DIE_TIME { get; set; }

    /// <summary>Shows the parts around a position, whether or not a camera sees them.</summary>
    public void LoadPartsByPosition(Vector3 position) => Show(cube => cube.GetComponent<MeshRenderer>()?.Bounds.Contains(position) == true);

    /// <summary>Shows parts by index. The index of a part consists of all digits in the name of its cube.</summary>
    public void LoadScenePart(List<int> indices) => Show(cube =>
        int.TryParse(string.Concat(cube.SceneObject.Name.Where(char.IsAsciiDigit)), CultureInfo.InvariantCulture, out var index)
            && indices.Contains(index));

    public bool TryHitCache(QuadTreeSpaceCube cube)
    {
        if (!Uncache(cube))
            return false;
        _cached.Add((cube, Application.Clock.UnscaledTime));
        return true;
    }

    public void AddToCache(QuadTreeSpaceCube cube)
    {
        _cached.Add((cube, Application.Clock.UnscaledTime));
        ReleaseHidden(_cached.Count - MAX_CACHE_NUM, float.MaxValue);
    }

    /// <summary>Does nothing while the main camera is off, since all parts then count as hidden.</summary>
    public void ReleaseTooOld()
    {
        if (Game.Instance.MainCamera is { Enabled: true })
            ReleaseHidden(_cached.Count, Application.Clock.UnscaledTime - DIE_TIME);
    }

    /// <summary>Called when a cube is destroyed, usually with its scene.</summary>
    internal void Forget(QuadTreeSpaceCube cube)
    {
        Uncache(cube);
        RemoveListener(cube);
    }

    protected override void OnCreated()
    {
        if (Instance.IsAlive())
        {
            GameDebug.LogError("QuadTreeSceneManager inited many times!");
            Destroy(this);
            return;
        }

        Instance = this;
        MAX_CACHE_NUM = DIE_TIME = QualitySetting.IsVeryLowIPhone() ? 5 : 10;
        CallRepeatedly(nameof(ReleaseTooOld), DIE_TIME, DIE_TIME);
    }

    protected override void OnEnabled()
    {
        Application.Scenes.Loaded += OnSceneLoaded;
        Application.LowMemory += OnLowMemory;
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_START_SWITCHSCENE, OnSwitchScene);
    }

    protected override void OnDisabled()
    {
        Application.Scenes.Loaded -= OnSceneLoaded;
        Application.LowMemory -= OnLowMemory;
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_START_SWITCHSCENE, OnSwitchScene);
    }

    protected override void OnDestroyed()
    {
        if (Instance == this)
            Instance = null;
    }

    private static void Show(Func<QuadTreeSpaceCube, bool> isWanted)
    {
        var cubes = new List<QuadTreeSpaceCube>();
        SceneObject.FindAll(cubes);
        foreach (var cube in cubes.Where(isWanted))
            cube.IsShow = true;
    }

    private void OnSceneLoaded(string scene) => CrashReporter.Info($"sceneload: {scene}, graphics: {GlobalSettings.Instance.GraphicLevel}");

    private void OnLowMemory()
    {
        if (_lowMemoryLines++ < MostLowMemoryLines)
            CrashReporter.Info("low memory");
    }

    private bool Uncache(QuadTreeSpaceCube cube) => _cached.RemoveAll(entry => entry.Cube == cube) > 0;

    /// <summary>Releases hidden parts, the least recently shown first. A part that is still loading is left for a later call.</summary>
    private void ReleaseHidden(int most, float shownBefore)
    {
        for (var i = 0; i < _cached.Count && most > 0; i++)
        {
            var (cube, time) = _cached[i];
            if (cube.IsShow || time >= shownBefore)
                continue;
            most--;
            if (cube.Release())
                _cached.RemoveAt(i--);
        }
    }
}
