using Hearth;
using zr;
using zr.ui.wui;

/// <remarks>The first burst of loads in a new scene; the loading screen waits for it.</remarks>
public partial class QuadTreeSceneManager
{
    private const float LeastWaitSeconds = 2;
    private const float MostWaitSeconds = 10;

    /// <summary>The loading bar counts this many parts more than have been loaded.</summary>
    private const int BarLead = 2;

    private readonly HashSet<QuadTreeSpaceCube> _awaited = [];

    /// <summary>Start of the burst, in unscaled and in real time; null while no burst is timed.</summary>
    private (float Unscaled, float Real)? _burstStart;

    private int _loadsOfBurst;

    /// <summary>Share of the loading bar that belongs to the map's parts.</summary>
    public float StartLoadPercentage { get; set; } = 0.5f;

    /// <summary>A load has started since the last burst of a streamed map.</summary>
    public bool IsLoadingScenePart { get; set; }

    /// <summary>Read every frame during the wait: it moves the bar, and is true once, which ends the burst.</summary>
    public bool LoadFinish
    {
        get
        {
            if (_burstStart is not { } start)
                return false;

            if (SceneHelp.Instance.MapInfo is not { IsDynamic: false })
            {
                if (!HasWaitedEnough(Application.Clock.UnscaledTime - start.Unscaled))
                    return false;
                IsLoadingScenePart = false;
            }

            StopListening();
            GameDebug.Log("load scene part cost: " + (Application.Clock.RealTime - start.Real));
            Application.Clock.TargetFrameRate = MainGame.PlayFrameRate;
            UIManager.Instance.UpdateLoadingBar(1);
            return true;
        }
    }

    public void StartLoadListener()
    {
        if (_burstStart is not null)
            return;
        _awaited.Clear();
        (_burstStart, _loadsOfBurst) = ((Application.Clock.UnscaledTime, Application.Clock.RealTime), 0);
    }

    public void AddListener(QuadTreeSpaceCube cube)
    {
        if (_burstStart is not null && _awaited.Add(cube))
            _loadsOfBurst++;
    }

    public void RemoveListener(QuadTreeSpaceCube cube) => _awaited.Remove(cube);

    private bool HasWaitedEnough(float seconds)
    {
        if (seconds <= LeastWaitSeconds)
            return false;
        if (seconds > MostWaitSeconds || (IsLoadingScenePart && _awaited.Count == 0))
            return true;

        var done = _loadsOfBurst == 0 ? 1 : (float)(_loadsOfBurst - _awaited.Count + BarLead) / _loadsOfBurst;
        UIManager.Instance.UpdateLoadingBar(1 - StartLoadPercentage + StartLoadPercentage * done);
        return false;
    }

    private void OnSwitchScene(CEventBaseArgs? args) => StopListening();

    private void StopListening()
    {
        _awaited.Clear();
        _burstStart = null;
    }
}
