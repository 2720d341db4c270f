using System.Collections;
using System.Numerics;
using Hearth;
using KilnEngine;
using zr;

/// <summary>An invisible box around one part of a large map. While a camera has the box in view, the part is loaded and shown.</summary>
[ScriptVisible]
public class QuadTreeSpaceCube : Behaviour
{
    /// <summary>Beyond this distance a box must stay in view for a while, so that a quick turn of the camera loads nothing.</summary>
    private const float FarDistance = 150;
    private const float FarDelaySeconds = 1.5f;

    private const float RetrySeconds = 3;

    /// <summary>The asset path of the part's template.</summary>
    [Stored] public string scenePartPath = "";

    private bool _isLoading;

    // Both are in real time.
    private float? _showsAt;
    private float _mayLoadAt;

    /// <summary>The part should be visible.</summary>
    public bool IsShow { get; set; }

    /// <summary>Set even while the part is hidden; null before it is loaded and after its release.</summary>
    public QuadtreeScenePart? scenePart { get; private set; }

    private static float Now => Application.Clock.RealTime;

    public void StartDelayShow() => _showsAt = Now + FarDelaySeconds;

    public void StopDelay() => _showsAt = null;

    /// <summary>Hides the part, which stays loaded.</summary>
    public void UnLoad()
    {
        if (!_isLoading && scenePart.IsAlive())
            scenePart.SceneObject.SetActive(false);
    }

    /// <summary>Destroys the part; false while it is loading.</summary>
    public bool Release()
    {
        if (_isLoading)
            return false;
        Destroy(scenePart?.SceneObject);
        scenePart = null;
        return true;
    }

    protected override void OnBecameVisible()
    {
        if (Game.Instance.MainCamera?.Transform.Position is { } eye && Vector3.Distance(eye, Transform.Position) > FarDistance)
        {
            GameDebug.Log($"{SceneObject.Name} is seen from afar, from {eye}");
            StartDelayShow();
        }
        else
        {
            (IsShow, _showsAt) = (true, null);
        }
    }

    protected override void OnBecameInvisible() => (IsShow, _showsAt) = (false, null);

    protected override void OnUpdate()
    {
        if (_isLoading)
            return;
        if (Now > _showsAt)
            (IsShow, _showsAt) = (true, null);

        var isShown = scenePart.IsAlive() && scenePart.SceneObject.ActiveSelf;
        if (IsShow && !isShown && Now >= _mayLoadAt && QuadTreeSceneManager.Instance is { } parts)
            StartRoutine(Load(parts));
        else if (!IsShow && isShown)
            UnLoad();
    }

    protected override void OnDestroyed() => QuadTreeSceneManager.Instance?.Forget(this);

    private IEnumerator Load(QuadTreeSceneManager parts)
    {
        parts.AddListener(this);
        _isLoading = parts.IsLoadingScenePart = true;
        if (scenePart.IsAlive() && parts.TryHitCache(this))
        {
            scenePart.SceneObject.SetActive(true);
        }
        else
        {
            var loaded = new TemplateResource();
            yield return ResourceLoader.Instance!.load_template(scenePartPath, loaded);
            if (Take(loaded.obj_))
                parts.AddToCache(this);
        }

        parts.RemoveListener(this);
        _isLoading = false;
    }

    /// <summary>A template that failed to load is requested again later, but not one that holds no part.</summary>
    private bool Take(SceneObject? copy)
    {
        scenePart = copy?.GetComponent<QuadtreeScenePart>();
        if (copy is null)
        {
            _mayLoadAt = Now + RetrySeconds;
        }
        else if (scenePart is null)
        {
            GameDebug.LogError($"{scenePartPath} is no part of a map: it has no {nameof(QuadtreeScenePart)}");
            Destroy(copy);
            _mayLoadAt = float.MaxValue;
        }
        else
        {
            copy.Transform.Position = Vector3.Zero;
        }
        return scenePart is not null;
    }
}
