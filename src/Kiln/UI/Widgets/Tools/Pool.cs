using Hearth;

/// <summary>How a pool grows when it is empty.</summary>
public enum PoolInflationType
{
    /// <summary>Adds one copy.</summary>
    INCREMENT = 0,

    /// <summary>Doubles the number of copies.</summary>
    DOUBLE = 1,
}

/// <summary>Marks an object as a copy from a pool.</summary>
public class PoolObject : Behaviour
{
    public string poolName = "";

    /// <summary>Whether the copy is free.</summary>
    public bool isPooled;
}

/// <summary>Reusable copies of one template.</summary>
public class Pool
{
    private readonly Stack<PoolObject> _free = [];
    private readonly PoolObject _template;
    private readonly SceneObject _holder;
    private readonly PoolInflationType _growth;
    private int _inUse;

    public Pool(string poolName, SceneObject template, SceneObject root, int initialSize, PoolInflationType type)
    {
        Name = poolName;
        _growth = type;
        _holder = new SceneObject(poolName + "Pool", root.Transform);
        _template = Adopt(EngineObject.Clone(template));
        Grow(Math.Max(initialSize, 1));
    }

    public string Name { get; }

    /// <summary>When a copy was last taken, in seconds since the program's start.</summary>
    public float LastUse { get; private set; }

    public SceneObject NextAvailableObject(bool autoActive)
    {
        LastUse = Application.Clock.RealTime;
        // One copy always stays, since new ones are cloned from it.
        if (_free.Count < 2)
            Grow(_growth == PoolInflationType.DOUBLE ? Math.Max(1, _inUse + _free.Count) : 1);
        var copy = _free.Pop();
        copy.isPooled = false;
        _inUse++;
        if (autoActive)
            copy.SceneObject.SetActive(true);
        return copy.SceneObject;
    }

    public void ReturnObjectToPool(PoolObject copy)
    {
        if (copy.poolName != Name)
            return;
        _inUse--;
        if (!copy.isPooled)
            Adopt(copy.SceneObject);
    }

    private void Grow(int count)
    {
        for (var i = 0; i < count; i++)
            Adopt(EngineObject.Clone(_template.SceneObject));
    }

    private PoolObject Adopt(SceneObject copy)
    {
        copy.SetActive(false);
        copy.Name = Name;
        copy.Transform.SetParent(_holder.Transform);
        var mark = copy.GetOrAddComponent<PoolObject>();
        (mark.poolName, mark.isPooled) = (Name, true);
        _free.Push(mark);
        return mark;
    }
}
