using Hearth;

namespace Tessel;

// While a level is edited, a scene object stands for each node. Nothing in this folder runs in the game.

public partial class BaseGenericNode
{
    /// <summary>The object that shows the node while its level is edited.</summary>
    [ScriptHidden]
    public SceneObject? EditedObject { get; set; }

    /// <summary>Copies the designer's changes from the object.</summary>
    public void RefreshSceneObjectInfo()
    {
        if (EditedObject is not { Transform: var pose } shown)
            return;
        (SceneObjectName, SceneObjectHierarchyPath) = (shown.Name, DataHelper.GetFullPathOfSceneObject(shown));
        (Position, Rotation, Scale) = (pose.Position, pose.Rotation, pose.LocalScale);
        RefreshSceneObjectInfoImplement(shown);
    }

    /// <summary>Updates the object from the node.</summary>
    public void LoadFromData()
    {
        if (EditedObject is not { } shown)
            return;
        shown.Transform.SetPose(Position, Rotation);
        shown.Transform.LocalScale = Scale;
        if (!string.IsNullOrEmpty(SceneObjectName))
            shown.Name = SceneObjectName;
        LoadFromDataImplement(shown);
    }

    /// <summary>Adds the node to the current level, with another id if its own is taken.</summary>
    public virtual void ValidateId() { }

    protected virtual void RefreshSceneObjectInfoImplement(SceneObject shown) { }

    protected virtual void LoadFromDataImplement(SceneObject shown) { }

    /// <summary>Shows a radius as a sphere on the object; 0 shows none.</summary>
    protected void ShowRadius(float radius)
    {
        if (radius > 0)
            EditedObject?.GetOrAddComponent<SphereCollider>().Radius = radius;
        else
            EngineObject.DestroyNow(EditedObject?.GetComponent<SphereCollider>());
    }
}

public partial class BaseNode<T>
{
    /// <summary>Called after the node was changed or loaded.</summary>
    public void OnValidate()
    {
        DataManager.Instance.Init();
        ValidateId();
        DataHelper.GetBindPathInfo(this)?.FollowPathEdits();
    }

    public override void ValidateId()
    {
        var data = DataManager.Instance.Data;
        if (data.GetNode<T>(Id) is { } holder && !ReferenceEquals(holder, this))
            Id = data.GetData<T>().GenerateId();
        data.AddNode<T>(this);
    }
}

/// <summary>Marks the parent object of a level's nodes.</summary>
public class RootBeacon : Behaviour;
