using System.Collections;
using System.Numerics;
using Hearth;

/// <summary>Clips the effects below it to a part of a window, and sorts them just above the window's canvas.</summary>
[ScriptVisible]
public class UIMaskEffect : Behaviour
{
    [ScriptVisible]
    public enum UsageType
    {
        /// <summary>A list on the same object reports when something has moved.</summary>
        ScrollViewEx = 0,
        Alone = 1,
    }

    [Stored] public UsageType m_UsageType;
    [Stored] public int m_addOrder = 1;

    /// <summary>The part of the window in which the effects are visible.</summary>
    [Stored] public RectTransform? m_rectTrans;
    [Stored] public Canvas? m_canvas;

    private readonly List<ParticleSystem> _particles = [];
    private readonly List<MeshRenderer> _meshes = [];
    private readonly List<UIEffectPositionControl> _places = [];
    private readonly List<Animator> _animators = [];
    private Vector4 _clip;
    private bool _isStarted;
    private Routine? _showing;

    /// <summary>Whether the lists are rebuilt in this pass.</summary>
    private bool _searches;

    /// <summary>Left, bottom, right and top, in world coordinates.</summary>
    public Vector4 GetClipRect()
    {
        if (m_rectTrans.IsAlive())
            return ClipValues.Of(m_rectTrans);
        GameDebug.LogError("Clip Rect is null~~~~~~~~");
        return Vector4.Zero;
    }

    public void SetRootCanvas(Canvas? canvas)
    {
        if (!canvas.IsAlive())
            return;
        m_canvas = canvas;
        SetCanvasArea();
    }

    public void SetCanvasArea()
    {
        _clip = GetClipRect();
        _isStarted = true;
    }

    /// <summary>Finds the effects and clips them.</summary>
    public void UpdateClip()
    {
        if (!m_canvas.IsAlive())
            return;
        _searches = true;
        _clip = GetClipRect();
        SetUIEffectClip();
    }

    /// <summary>Called when the window's canvas is shown or hidden.</summary>
    public void OnSetCanvasEnabled(bool enabled)
    {
        if (!enabled || !m_canvas.IsAlive())
            return;
        SetCanvasArea();
        if (m_UsageType == UsageType.Alone)
            UpdateClip();
    }

    public void SetUIEffectClip()
    {
        if (!_isStarted)
            return;
        Refresh(_particles);
        Refresh(_meshes);
        Refresh(_places);
        AnimatorEnable(false);
        foreach (var renderer in _particles)
            Clip(renderer);
        foreach (var renderer in _meshes)
            Clip(renderer);
        if (SceneObject.ActiveInHierarchy && _showing is not { Running: true })
            _showing = StartRoutine(ShowClipped());
        _searches = false;
    }

    public void AnimatorEnable(bool flag)
    {
        if (_searches || _animators.Count == 0 || !_animators[0].IsAlive())
            Find(_animators);
        foreach (var animator in _animators)
            if (animator.IsAlive() && animator.Enabled != flag)
                animator.Enabled = flag;
    }

    protected override void OnCreated()
    {
        if (m_canvas.IsAlive())
            SetCanvasArea();
    }

    protected override void OnUpdate()
    {
        // The visible part may grow or shrink without moving this object.
        var isResized = m_rectTrans.IsAlive() && ClipValues.Of(m_rectTrans) != _clip;
        if (!Transform.HasChanged && !isResized)
            return;
        Transform.HasChanged = false;
        _isStarted = true;
        UpdateClip();
    }

    protected override void OnDestroyed()
    {
        _particles.Clear();
        _meshes.Clear();
    }

    private IEnumerator ShowClipped()
    {
        yield return Wait.EndOfFrame;
        foreach (var place in _places)
            if (place.IsAlive())
                place.EffectRootMoveScreen();
        AnimatorEnable(true);
    }

    private void Clip(Renderer renderer)
    {
        renderer.Properties.SetVector(ClipValues.Rect, _clip);
        renderer.Properties.SetFloat(ClipValues.IsUsedByParticles, 1);
        if (m_canvas.IsAlive())
            renderer.SortingOrder = m_canvas.SortingOrder + m_addOrder;
    }

    /// <summary>A list with at most one entry may have been built before its effects existed.</summary>
    private void Refresh<T>(List<T> list) where T : Component
    {
        if (_searches || list.Count <= 1 || list.Exists(entry => !entry.IsAlive()))
            Find(list);
    }

    private void Find<T>(List<T> list) where T : Component
    {
        list.Clear();
        SceneObject.GetComponentsInChildren(list, includeInactive: true);
    }
}
