using Hearth;

namespace zr;

/// <summary>Limits how many copies of one template exist at once; callers beyond the limit get an empty object.</summary>
public sealed class ObjInstHelp : Singleton<ObjInstHelp>
{
    private readonly Dictionary<int, InstSceneObject> _sets = [];

    /// <param name="maxCount">Used only by the first request for a template.</param>
    public SceneObject? InstantiateReuse(EngineObject? template, int maxCount)
    {
        if (!template.IsAlive())
            return null;

        var set = SetOf(template, maxCount);
        var found = set.GetOneAvailableObject();
        if (found is null && set.CanAddAvailableObj())
        {
            set.AddAvailableObj(MakeCopy(template));
            found = set.GetOneAvailableObject();
        }
        found ??= new SceneObject("EmptySceneObject");

        // Restarts the components.
        found.SetActive(false);
        found.SetActive(true);
        return found;
    }

    /// <summary>Creates all copies of a template now, so that none has to be created later.</summary>
    internal void FillAhead(SceneObject template, int maxCount)
    {
        for (var set = SetOf(template, maxCount); set.CanAddAvailableObj();)
        {
            if (MakeCopy(template) is not { } copy)
                return;
            copy.SetActive(false);
            set.AddAvailableObj(copy);
        }
    }

    internal bool IsUsedUp(EngineObject template) => _sets.TryGetValue(template.InstanceId, out var set) && set.IsUsedUp;

    /// <summary>Takes back a copy for later requests. An object that was not created here is destroyed.</summary>
    public void TakeBack(SceneObject copy)
    {
        TemplateCopy.PutAway(copy, null);
        foreach (var set in _sets.Values)
        {
            if (set.TryTakeBack(copy))
                return;
        }
        EngineObject.DestroyNow(copy);
    }

    /// <summary>Forgets all copies. Those in use stay alive, the others are destroyed.</summary>
    public void ClearInstedObject()
    {
        foreach (var set in _sets.Values)
            set.DestroyAvailable();
        _sets.Clear();
    }

    private static SceneObject? MakeCopy(EngineObject template)
    {
        if (EngineObject.Clone(template) is not SceneObject copy || !copy.IsAlive())
            return null;
        TemplateCopy.Mark(copy);
        return copy;
    }

    private InstSceneObject SetOf(EngineObject template, int maxCount)
    {
        if (!_sets.TryGetValue(template.InstanceId, out var set))
            _sets[template.InstanceId] = set = new InstSceneObject(Math.Max(maxCount, 1));
        return set;
    }
}

/// <summary>The live copies of one template; a slot is free again once its copy is destroyed or returned.</summary>
public sealed class InstSceneObject(int count)
{
    private readonly SceneObject?[] _objects = new SceneObject?[count];
    private readonly bool[] _available = new bool[count];

    internal bool IsUsedUp => !_available.Contains(true) && !CanAddAvailableObj();

    /// <summary>Returns a copy that is not in use, or null.</summary>
    public SceneObject? GetOneAvailableObject()
    {
        for (var i = 0; i < _objects.Length; i++)
        {
            if (!_available[i] || !_objects[i].IsAlive())
                continue;
            _available[i] = false;
            return _objects[i];
        }
        return null;
    }

    public bool CanAddAvailableObj() => FreePlace() >= 0;

    public void AddAvailableObj(SceneObject? obj)
    {
        var place = FreePlace();
        if (obj is null || place < 0)
            return;
        _objects[place] = obj;
        _available[place] = true;
    }

    internal bool TryTakeBack(SceneObject copy)
    {
        var place = Array.IndexOf(_objects, copy);
        if (place < 0)
            return false;
        _available[place] = true;
        return true;
    }

    internal void DestroyAvailable()
    {
        while (GetOneAvailableObject() is { } copy)
            EngineObject.DestroyNow(copy);
    }

    private int FreePlace() => Array.FindIndex(_objects, static obj => !obj.IsAlive());
}
