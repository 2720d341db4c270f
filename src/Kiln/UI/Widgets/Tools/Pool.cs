using Hearth;

/// <summary>How a pool grows when it runs out.</summary>
public enum PoolInflationType
{
    /// <summary>By one copy.</summary>
    INCREMENT = 0,

    /// <summary>By as many as there are.</summary>
    DOUBLE = 1,
}

/// <summary>Marks a copy of a pool.</summary>
public class PoolObject : Behaviour
{
    public string poolName = "";

    /// <summary>It waits to be used.</summary>
    public bool isPooled;
}

/// <summary>Copies of one template that are used again and again.</summary>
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

    /// <summary>Of the program's run time.</summary>
    public float LastUse { get; private set; }

    public SceneObject NextAvailableObject(bool autoActive)
    {
        LastUse = Application.Clock.RealTime;
        // One copy always stays, since further ones are made from it.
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
