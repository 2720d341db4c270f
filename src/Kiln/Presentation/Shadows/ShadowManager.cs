/*
 * Hands out the materials of blob shadows and steers the one projector for real shadows. Blobs
 * that do not fade share a material per colour, while fading ones borrow their own and give it
 * back for reuse. Update points the projector at the local player in each frame; without such a
 * player, the values from SetRealShadow stay in force. Init is repeated from several places
 * because the projector's template may not be loaded yet.
 */
using System.Numerics;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Manages shared parts of shadows: the blobs' materials, and the single projector that follows the local player.</summary>
[ScriptVisible]
public class ShadowManager : Singleton<ShadowManager>
{
    public const string SHADOW_MAT_PATH = "Core/Materials/Shadow";

    private const string ProjectorPath = "Assets/" + ResPath.path2;

    /// <summary>The shared material of all blobs of one colour.</summary>
    public readonly record struct ShadowCache(Color color, Material mat);

    /// <summary>
    /// Loaded on first use and only once; a failed load is remembered as null, so the error is
    /// logged a single time.
    /// </summary>
    private readonly Lazy<Material?> _shared = new(LoadSharedMaterial);
    private readonly List<ShadowCache> _byColor = [];
    private readonly Stack<Material> _freeFading = [];
    private ShadowProjector? _projector;
    private int _fadingCount;
    /// <summary>
    /// Stays zero until Reset fills it with the layer to which ShadowCull moves model parts.
    /// </summary>
    private int _mask;

    public ShadowManager()
    {
        Init();
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_LOCALPLAYER_MODEL_CHANGE, OnLocalPlayerModelChange);
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_FINISH_SWITCHSCENE, OnSceneLoaded);
    }

    /// <summary>Creates the projector once the start-up has loaded its template.</summary>
    public void Init()
    {
        // Looks only in the cache and starts no load, so a call before the template is there does
        // nothing and a later one can succeed.
        if (_projector.IsAlive() || ResourceLoader.Instance?.try_load_cached_asset(ProjectorPath) is not SceneObject template)
            return;
        var copy = EngineObject.Clone(template);
        // The copy has to outlive a scene switch, since this manager keeps using the same
        // projector.
        copy.KeptAcrossScenes = true;
        _projector = copy.GetOrAddComponent<ShadowProjector>();
    }

    public void Reset() => _mask = Layers.MaskOf(Layers.ShadowCaster);

    public void Update()
    {
        if (FollowLocalPlayer())
            _projector?.CullingMask = _mask;
    }

    /// <summary>For scenes without a local player; otherwise the player takes the projector back in the next frame.</summary>
    public void SetRealShadow(Transform? target, Vector3 lightDir, int layerMask)
    {
        Init();
        if (_projector is not null)
            (_projector.FollowTarget, _projector.LightDirection, _projector.CullingMask) = (target, lightDir, layerMask);
    }

    public Material? GetShadowMaterial(Color color)
    {
        if (_shared.Value is not { } shared)
            return null;
        // White is served by the loaded material itself, so the usual blobs need no copy.
        if (_byColor.Count == 0)
            _byColor.Add(new ShadowCache(Color.White, shared));
        foreach (var entry in _byColor)
        {
            if (Color.Near(entry.color, color))
                return entry.mat;
        }

        // The number is the count before adding: with white already listed, the first other colour
        // gets the suffix 1.
        var material = new Material(shared) { Color = color, Name = $"{shared.Name}_StaMat_{_byColor.Count}" };
        _byColor.Add(new ShadowCache(color, material));
        return material;
    }

    /// <summary>Returns a separate material for fading; release it with <see cref="FreeDynShadowMat"/>.</summary>
    public Material? GetNewDynShadowMaterial()
    {
        // A reused material keeps the colour of its last fade, so the caller must set it, as
        // OnDead does.
        if (_freeFading.TryPop(out var free))
            return free;
        return _shared.Value is { } shared ? new Material(shared) { Name = $"{shared.Name}_DynMat_{++_fadingCount}" } : null;
    }

    /// <summary>
    /// Release each borrowed material once and stop using it, because the next death may take it
    /// from the stack.
    /// </summary>
    public void FreeDynShadowMat(Material material) => _freeFading.Push(material);

    /// <summary>
    /// Follows at once instead of waiting for the next Update, as a new model can bring another
    /// transform.
    /// </summary>
    public void OnLocalPlayerModelChange(CEventBaseArgs? args) => FollowLocalPlayer();

    public void OnSceneLoaded(CEventBaseArgs? args)
    {
        Init();
        // The receiver is found by this text, so renaming its method means changing the text too.
        _projector?.SceneObject.SendMessage("OnSceneLoaded");
    }

    private static Material? LoadSharedMaterial()
    {
        var material = Application.Assets.LoadBuiltIn(SHADOW_MAT_PATH, typeof(Material)) as Material;
        if (material is null)
            Log.Error("shadow路径不存在:" + SHADOW_MAT_PATH);
        return material;
    }

    private bool FollowLocalPlayer()
    {
        Init();
        if (Game.Instance.GetLocalPlayer() is not { IsDestroy: false } player)
            return false;
        _projector?.FollowTarget = player.Trans;
        // Reports that a local player exists, even if the projector could not be created yet.
        return true;
    }
}
