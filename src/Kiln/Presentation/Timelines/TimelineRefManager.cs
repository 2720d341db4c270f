using Hearth;

/// <summary>Lets cut-scenes find its object by an identifier.</summary>
public class TimelineRefSceneObject : Behaviour
{
    [Stored] public string guid = "";

    protected override void OnCreated() => TimelineRefManager.Instance.AddSceneObjectRef(this);

    protected override void OnDestroyed() => TimelineRefManager.Instance.RemoveSceneObjectRef(this);
}

/// <summary>Knows the objects that cut-scenes may bind, by their identifiers.</summary>
public class TimelineRefManager : zr.Singleton<TimelineRefManager>
{
    public readonly Dictionary<string, TimelineRefSceneObject> dic = [];

    /// <summary>The first of an identifier stays.</summary>
    public void AddSceneObjectRef(TimelineRefSceneObject reference) => dic.TryAdd(reference.guid, reference);

    /// <summary>Frees the identifier, whoever has it.</summary>
    public void RemoveSceneObjectRef(TimelineRefSceneObject reference) => dic.Remove(reference.guid);

    public SceneObject? GetSceneObjectByGUID(string guid) => dic.GetValueOrDefault(guid)?.SceneObject;
}
