using Hearth;

/// <summary>Streams the parts of large maps. Not built yet.</summary>
public partial class QuadTreeSceneManager : Behaviour
{
    public static QuadTreeSceneManager? Instance { get; private set; }

    /// <summary>Share of the loading bar that belongs to the map's parts.</summary>
    public float StartLoadPercentage { get; set; }

    /// <summary>Map parts that are kept after they were left.</summary>
    public int MAX_CACHE_NUM { get; set; }

    public bool LoadFinish => true;

    protected override void OnCreated() => Instance = this;

    protected override void OnDestroyed() => Instance = null;

    public void LoadPartsByPosition(System.Numerics.Vector3 position)
    {
    }

    public void LoadScenePart(List<int> indices)
    {
    }

    /// <summary>With no parts to wait for, the frame rate of play comes back at once.</summary>
    public void StartLoadListener() => Application.Clock.TargetFrameRate = zr.MainGame.PlayFrameRate;
}
