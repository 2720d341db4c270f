using Hearth;

namespace zr.ui.wui;

/// <summary>Keeps reusable objects of the interface: copies of templates that windows name, and shared widgets.</summary>
[ScriptVisible]
public partial class UICacheManager
{
    public const string RootName = "UITemplateRoot";

    /// <summary>Limit of free copies per template; one more is kept than this.</summary>
    private const int MostCopies = 50;

    private readonly Dictionary<string, TemplateCache> _templates = [];

    /// <summary>Records of removed templates, to be reused.</summary>
    private readonly Stack<TemplateCache> _freeRecords = [];
    private SceneObject? _root;

    public UICacheManager(string rootName) => MakeRoot(rootName);

    public bool IsTemplateExist(string name) => _templates.ContainsKey(name);

    /// <param name="name">The name used to request copies.</param>
    /// <param name="template">The object to copy.</param>
    /// <param name="releaseTime">Seconds between two clearings of unused copies.</param>
    public void AddTemplate(string name, SceneObject? template, float releaseTime)
    {
        if (_templates.ContainsKey(name))
        {
            GameDebug.LogError("ui cache template already exist:" + name);
            return;
        }
        if (!template.IsAlive())
        {
            GameDebug.LogError("ui cache sceneobj is nil :" + template);
            return;
        }
        if (!_freeRecords.TryPop(out var record))
            record = new TemplateCache();
        record.Init(template, name, releaseTime, _root!.Transform, MostCopies);
        _templates.Add(name, record);
    }

    /// <param name="parent">If null, the template's own parent.</param>
    public SceneObject? GetTemplate(string name, Transform? parent, bool isActive)
    {
        if (!_templates.TryGetValue(name, out var record))
        {
            GameDebug.LogError("template not exist :" + name);
            return null;
        }
        var copy = record.GetTemplateInstance(parent ?? record.TemplateParent);
        SceneObjectHelper.SetActive(copy, isActive);
        return copy;
    }

    public void FreeTemplate(string name, SceneObject? obj)
    {
        if (_templates.TryGetValue(name, out var record))
            record.FreeTemplateInstance(obj);
        else
            GameDebug.LogError("template not exist:" + name);
    }

    /// <summary>Destroys the unused copies of a template.</summary>
    public void ReleaseTemplate(string name) => _templates.GetValueOrDefault(name)?.ReleaseAll();

    public void ReleaseAllTemplate()
    {
        foreach (var record in _templates.Values)
            record.ReleaseAll();
    }

    public void RemoveTemplate(string name)
    {
        if (!_templates.Remove(name, out var record))
            return;
        record.Clear();
        _freeRecords.Push(record);
    }

    /// <summary>Destroys unused copies of the windows' templates from time to time. Called each frame.</summary>
    public void Update()
    {
        foreach (var record in _templates.Values)
            record.Advance(Application.Clock.Delta);
    }

    public void Reset()
    {
        MakeRoot(RootName);
        ReleaseAllTemplate();
    }

    public void Dispose()
    {
        ClearItemCaches();
        ClearCircleItemCaches();
        ReleaseAllTemplate();
        foreach (var name in _templates.Keys.ToArray())
            RemoveTemplate(name);
        EngineObject.Destroy(_root);
        _root = null;
    }

    private void MakeRoot(string name)
    {
        if (!_root.IsAlive())
            _root = new SceneObject(name) { KeptAcrossScenes = true };
    }
}
