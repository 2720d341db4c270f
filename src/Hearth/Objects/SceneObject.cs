namespace Hearth;

/// <summary>A named node of the scene tree that carries components.</summary>
public sealed partial class SceneObject : SceneMember
{
    public const string Untagged = "Untagged";

    public SceneObject(string name, Transform? parent = null) => throw new NotImplementedException();

    internal Transform OwnTransform { get; private set; } = null!;

    public string Tag { get; set; } = Untagged;

    /// <summary>0 to 31, see <see cref="Layers"/>.</summary>
    public int Layer { get; set; }

    /// <summary>The object's own flag; what counts is <see cref="ActiveInHierarchy"/>.</summary>
    public bool ActiveSelf => throw new NotImplementedException();

    /// <summary>The own flag and those of all ancestors.</summary>
    public bool ActiveInHierarchy => throw new NotImplementedException();

    /// <summary>While it is a root, the object outlives the change of scenes.</summary>
    public bool KeptAcrossScenes { get; set; }

    public Scene? Scene => throw new NotImplementedException();

    public void SetActive(bool active) => throw new NotImplementedException();

    /// <summary>Sets the layer of this object and of everything below it.</summary>
    public void SetLayerOfTree(int layer) => throw new NotImplementedException();

    /// <summary>First active object with this name, or with this path from a root ("Canvas/Bar").</summary>
    public static SceneObject? Find(string nameOrPath) => throw new NotImplementedException();

    public static SceneObject? FindWithTag(string tag) => throw new NotImplementedException();

    /// <summary>Calls the method of that name on every component that has one. It may take no argument or one.</summary>
    public void SendMessage(string method, object? argument = null, bool receiverRequired = false) =>
        throw new NotImplementedException();
}
