using Hearth;

namespace zr.ui.wui;

/// <summary>A template, and the copies of it that are not in use.</summary>
internal sealed class TemplateCache
{
    private readonly Stack<SceneObject> _free = [];
    private SceneObject? _template;

    /// <summary>The parent of the free copies; never active.</summary>
    private SceneObject? _holder;
    private float _releaseTime;
    private float _releaseTimeCount;
    private int _maxNum;
    private bool _ownsTemplate;

    public Transform? TemplateParent => _template.IsAlive() ? _template.Transform.Parent : null;

    public void Init(SceneObject template, string name, float releaseTime, Transform cacheRoot, int maxNum)
    {
        _template = template;
        _releaseTime = releaseTime;
        _releaseTimeCount = 0;
        _maxNum = maxNum;
        if (!_holder.IsAlive())
        {
            _holder = new SceneObject(name, cacheRoot);
            _holder.SetActive(false);
        }
        _holder.Name = name;
    }

    /// <summary>Takes over a template that belongs to no window: keeps it beside its free copies, and destroys it in <see cref="Clear"/>.</summary>
    public void TakeTemplate()
    {
        _template!.Transform.SetParent(_holder!.Transform);
        CommonTool.NormalizeTransform(_template.Transform);
        _ownsTemplate = true;
    }

    public SceneObject? GetTemplateInstance(Transform? parent)
    {
        while (_free.TryPop(out var copy))
        {
            if (!copy.IsAlive())
                continue;
            copy.Transform.SetParent(parent);
            copy.SetActive(true);
            return copy;
        }
        return MakeCopy(parent);
    }

    /// <summary>Makes a new copy without using the free ones.</summary>
    public SceneObject? MakeCopy(Transform? parent)
    {
        if (!_template.IsAlive())
            return null;
        var made = EngineObject.Clone(_template, parent);
        made.SetActive(true);
        return made;
    }

    public void FreeTemplateInstance(SceneObject? obj)
    {
        // A copy returned twice must not be lent to two windows.
        if (!obj.IsAlive() || _free.Contains(obj))
            return;
        if (_free.Count > _maxNum || !_holder.IsAlive())
        {
            EngineObject.Destroy(obj);
            return;
        }
        _free.Push(obj);
        obj.Transform.SetParent(_holder.Transform);
        ResetLayout(obj);
        if (obj.GetComponent<Animator>() is { } animator)
            animator.Enabled = false;
    }

    public void AddSceneObjects(int count)
    {
        for (var i = 0; i < count; i++)
            FreeTemplateInstance(EngineObject.Clone(_template!));
    }

    /// <summary>Destroys the free copies each time the release time has passed, however often the template is used meanwhile.</summary>
    public void Advance(float seconds)
    {
        _releaseTimeCount += seconds;
        if (_releaseTimeCount <= _releaseTime)
            return;
        ReleaseAll();
        _releaseTimeCount = 0;
    }

    public void ReleaseAll()
    {
        while (_free.TryPop(out var copy))
            EngineObject.Destroy(copy);
    }

    public void Clear()
    {
        ReleaseAll();
        if (_ownsTemplate)
            EngineObject.Destroy(_template);
        _ownsTemplate = false;
        _template = null;
        _releaseTime = _releaseTimeCount = 0;
        if (_holder.IsAlive())
            _holder.Name = "CachedRoot";
    }

    private void ResetLayout(SceneObject copy)
    {
        if (copy.Transform.Rect is not { } rect || _template?.Transform.Rect is not { } original)
            return;
        rect.Pivot = original.Pivot;
        rect.Transform.LocalRotation = original.Transform.LocalRotation;
        rect.Transform.LocalScale = original.Transform.LocalScale;
        rect.AnchorMin = original.AnchorMin;
        rect.AnchorMax = original.AnchorMax;
        rect.AnchoredPosition3D = original.AnchoredPosition3D;
        rect.SizeDelta = original.SizeDelta;
    }
}
