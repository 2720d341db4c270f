/*
 * Lends an actor one blob from the object pool and returns it when the behaviour ends. LateUpdate
 * triggers the load and later switches the blob on or off, while the code here sets its parent,
 * layer and material. The renderer normally uses a material shared through ShadowManager; a death
 * swaps in a borrowed one, whose alpha a timer lowers.
 */
using System.Collections;
using System.Numerics;
using Hearth;

namespace zr;

/// <remarks>The blob under the actor: taken from a pool, and faded out after a death.</remarks>
public partial class ShadowBehavior
{
    public const string ShadowEffectTemplate = "Core/ShadowProjector/ShadowProjector";

    private const float FadeMilliseconds = 5000;
    private const float FadeStepMilliseconds = 100;

    private SceneObject? _blob;
    private Renderer? _renderer;
    private Material? _fading;
    private Utils.Timer? _fadeTimer;
    /// <summary>
    /// Set before the load starts and never cleared, so LateUpdate can ask in every frame without
    /// starting a second load.
    /// </summary>
    private bool _blobAskedFor;
    private bool _blobHidden;

    public bool HideFakeShadow
    {
        set
        {
            if (value == _blobHidden)
                return;
            // Kept even before the blob exists, because LoadFakeShadow applies it on arrival.
            _blobHidden = value;
            SetFakeShadowLayer();
        }
    }

    /// <summary>Stops the fading, for a revived actor.</summary>
    public void InitColor()
    {
        _fadeTimer?.Destroy();
        ReloadShadow();
    }

    private void EnableFakeShadow()
    {
        if (_blobAskedFor)
            return;
        _blobAskedFor = true;
        ActorManager.Instance?.StartDetached(LoadFakeShadow());
    }

    private IEnumerator LoadFakeShadow()
    {
        var loaded = new ObjectWrapper();
        yield return ObjCachePoolMgr.Instance?.LoadTemplate(ShadowEffectTemplate, ObjCachePoolType.SMALL_TEMPLATE, ShadowEffectTemplate, loaded);
        _blob = loaded.obj as SceneObject;
        // The actor may have gone during the wait, when UnInitBehaviors had no blob to recycle
        // yet.
        if (mIsDestroy || mOwner?.Trans is not { } owner)
        {
            RecycleFakeShadow();
            yield break;
        }

        if (_blob is null)
            yield break;
        // Inverts the actor's scale, so 2 on an axis gives 0.5. A zero on any axis makes the
        // product zero and selects one, which avoids dividing by zero.
        var scale = owner.LocalScale;
        _blob.Transform.LocalScale = scale.X * scale.Y * scale.Z == 0 ? Vector3.One : Vector3.One / scale;
        // The next update shows it, unless the figure is still to come.
        _blob.SetActive(false);
        _renderer = _blob.GetComponent<Renderer>();
        SetFakeShadowLayer();
        OnAfterCreate(null);
    }

    private void OnAfterCreate(CEventBaseArgs? args)
    {
        if (_blob.IsAlive())
        {
            _blob.Transform.SetParent(mOwner?.Trans);
            _blob.Transform.LocalPosition = Vector3.Zero;
        }

        ReloadShadow();
    }

    private void ReloadShadow()
    {
        FreeFadingMaterial();
        _renderer?.SharedMaterial = ShadowManager.Instance.GetShadowMaterial(Color.White);
    }

    private void SetFakeShadowLayer() => _blob?.Layer = _blobHidden ? Layers.Hide : Layers.Monster;

    private void OnDead(CEventBaseArgs? args)
    {
        _fadeTimer?.Destroy();
        if (_renderer is null)
            return;
        // Lowering the alpha of the shared material would fade other actors' blobs too.
        _renderer.SharedMaterial = _fading ??= ShadowManager.Instance.GetNewDynShadowMaterial();
        // A reused material may still hold the alpha of its last fade, so this resets it to 1; at
        // 2500 ms remaining it is 0.5.
        Fade(FadeMilliseconds);
        _fadeTimer = new Utils.Timer(FadeMilliseconds, false, FadeStepMilliseconds, (Utils.Timer.DetalCallback)Fade);
    }

    private void Fade(float remaining) => _fading?.Color = Color.White with { A = Math.Clamp(remaining / FadeMilliseconds, 0, 1) };

    private void FreeFadingMaterial()
    {
        if (_fading is not null)
            ShadowManager.Instance.FreeDynShadowMat(_fading);
        // Forgetting the material keeps it from being released twice and then lent to two actors.
        _fading = null;
    }

    private void RecycleFakeShadow()
    {
        _fadeTimer?.Destroy();
        _renderer?.SharedMaterial = null;
        FreeFadingMaterial();
        if (_blob.IsAlive())
            ObjCachePoolMgr.Instance?.RecycleTemplate(_blob, ObjCachePoolType.SMALL_TEMPLATE, ShadowEffectTemplate);
        (_blob, _renderer) = (null, null);
    }
}
