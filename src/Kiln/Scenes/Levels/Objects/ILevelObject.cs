using System.Numerics;
using Hearth;
using Tessel;

namespace zr.Dungeon;

/// <summary>Base of objects built from a level's nodes: each owns a scene object at the node's pose, with the model under it.</summary>
[ScriptVisible]
public abstract class ILevelObject
{
    public BaseGenericNode rawData;

    protected ILevelObject(BaseGenericNode node)
    {
        rawData = node;
        BindSceneObject = new SceneObject(node.SceneObjectName ?? "");
        transform = BindSceneObject.Transform;
        transform.SetPose(node.Position, node.Rotation);
        transform.LocalScale = node.Scale;
    }

    /// <summary>For an object that is not in the level file.</summary>
    protected ILevelObject(int id, string name, Vector3 position, Quaternion rotation, Vector3 scale)
        : this(new BaseGenericNode { Id = id, SceneObjectName = name, Position = position, Rotation = rotation, Scale = scale })
    {
    }

    public int Id => rawData.Id;

    public SceneObject BindSceneObject { get; }

    public Transform transform { get; }

    /// <summary>The model's loading routine, which ends with the object.</summary>
    protected Routine? TemplateLoad { get; set; }

    public virtual void CleanUp()
    {
        TemplateLoad?.Stop();
        TemplateLoad = null;
        EngineObject.Destroy(BindSceneObject);
    }

    /// <summary>Destroys the model at once; the root stays.</summary>
    public void DestroyModel()
    {
        for (var i = transform.IsAlive() ? transform.ChildCount : 0; i > 0; i--)
            EngineObject.DestroyNow(transform.GetChild(i - 1).SceneObject);
    }

    public void SetPosition(Vector3 position)
    {
        if (transform.IsAlive())
            transform.Position = position;
    }
}
