using Hearth;

namespace Tessel;

// While a level is edited each node stands for a scene object. Nothing in this folder runs in the game.

public partial class BaseGenericNode
{
    /// <summary>The object that shows the node while its level is edited.</summary>
    [ScriptHidden]
    public SceneObject? EditedObject { get; set; }

    /// <summary>Takes over what the designer did to the object.</summary>
    public void RefreshSceneObjectInfo()
    {
        if (EditedObject is not { Transform: var pose } shown)
            return;
        (SceneObjectName, SceneObjectHierarchyPath) = (shown.Name, DataHelper.GetFullPathOfSceneObject(shown));
        (Position, Rotation, Scale) = (pose.Position, pose.Rotation, pose.LocalScale);
        RefreshSceneObjectInfoImplement(shown);
    }

    /// <summary>Makes the object show the node.</summary>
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

    /// <summary>Files the node in the current level, under another id when its own is taken.</summary>
    public virtual void ValidateId() { }

    protected virtual void RefreshSceneObjectInfoImplement(SceneObject shown) { }

    protected virtual void LoadFromDataImplement(SceneObject shown) { }

    /// <summary>Shows a radius as a sphere on the object, or none for 0.</summary>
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
    /// <summary>After the node was changed or loaded.</summary>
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

/// <summary>Marks the object below which the nodes of a level stand.</summary>
public class RootBeacon : Behaviour;
