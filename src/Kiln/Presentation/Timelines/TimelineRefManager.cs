using Hearth;

/// <summary>Registers its object under an identifier, for cut-scenes.</summary>
public class TimelineRefSceneObject : Behaviour
{
    [Stored] public string guid = "";

    protected override void OnCreated() => TimelineRefManager.Instance.AddSceneObjectRef(this);

    protected override void OnDestroyed() => TimelineRefManager.Instance.RemoveSceneObjectRef(this);
}

/// <summary>Finds the objects that cut-scenes can use, by identifier.</summary>
public class TimelineRefManager : zr.Singleton<TimelineRefManager>
{
    public readonly Dictionary<string, TimelineRefSceneObject> dic = [];

    /// <summary>The first object with an identifier stays.</summary>
    public void AddSceneObjectRef(TimelineRefSceneObject reference) => dic.TryAdd(reference.guid, reference);

    /// <summary>Frees the identifier, even if another object has it.</summary>
    public void RemoveSceneObjectRef(TimelineRefSceneObject reference) => dic.Remove(reference.guid);

    public SceneObject? GetSceneObjectByGUID(string guid) => dic.GetValueOrDefault(guid)?.SceneObject;
}
