using System.Numerics;
using Hearth;
using Tessel.External;

namespace Tessel;

/// <summary>Something placed in a stage. In the game it is plain data; its public fields are what the level files store.</summary>
[ScriptVisible]
public partial class BaseGenericNode
{
    public Vector3 Position;
    public Quaternion Rotation;
    public Vector3 Scale;

    /// <summary>The designer's note.</summary>
    public string? Comment;

    public string? SceneObjectName;
    public string? SceneObjectHierarchyPath;

    /// <summary>Unique among the nodes of its group.</summary>
    public int Id = 1;

    public DummyEvent? EventInfo;

    /// <summary>The bound events, with this node set as their parent.</summary>
    public DummyEvent? EventTarget
    {
        get
        {
            EventInfo?.Parent = this;
            return EventInfo;
        }
    }

    /// <summary>Kind and id, such as Monster12.</summary>
    public string GenericName => FormattableString.Invariant($"{GetType().Name}{Id}");
}

/// <summary>A node that belongs to the group <typeparamref name="T"/>.</summary>
public partial class BaseNode<T> : BaseGenericNode where T : BaseGenericNode
{
    public static string RootSceneObjectName => typeof(T).Name;

    public static Type GetNodeBaseType() => typeof(T);
}
