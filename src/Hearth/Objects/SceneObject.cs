namespace Hearth;

/// <summary>A named node of the scene tree, with components.</summary>
public sealed partial class SceneObject : SceneMember
{
    public const string Untagged = "Untagged";

    public SceneObject(string name, Transform? parent = null)
        : this(name)
    {
        EnterPlace(parent);
    }

    private SceneObject(string name)
    {
        Name = name;
        BelongTo(this, new Transform());
        Transform.BelongTo(this, Transform);
        _components.Add(Transform);
    }

    public string Tag { get; set; } = Untagged;

    /// <summary>Number of the object's layer, 0 to 31; see <see cref="Layers"/>.</summary>
    public int Layer
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            for (var i = 0; i < Components.Count; i++)
            {
                (Components[i] as Collider)?.OnLayerChanged();
                (Components[i] as Renderer)?.NoteChange();
            }
        }
    }

    /// <summary>Creates an object outside the scenes, for templates and unfinished copies; its components do not run.</summary>
    internal static SceneObject CreateOutside(string name) => new(name);

    /// <summary>Puts a new tree in its first place: below a parent, else among the scene's roots.</summary>
    internal void EnterPlace(Transform? parent)
    {
        if (parent is not null)
            Transform.SetParent(parent);
        if (Transform.Parent is null)
            EnterScene(this);
    }

    /// <summary>Sets the layer of this object and its whole tree.</summary>
    public void SetLayerOfTree(int layer)
    {
        Layer = layer;
        foreach (var child in Transform.Children)
            child.SceneObject.SetLayerOfTree(layer);
    }
}
