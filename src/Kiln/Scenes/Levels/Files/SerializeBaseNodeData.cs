using System.Numerics;
using Tessel.External;

namespace Tessel;

/// <summary>What the twins of all nodes store. The fields of a twin are the members of its record, in their order.</summary>
public class SerializeBaseNodeData : IBaseNodedataInterface
{
    public Vector3 Position;
    public Quaternion Rotation;
    public Vector3 Scale;
    public string? Comment;
    public string? SceneObjectName;
    public string? SceneObjectHierarchyPath;
    public int Id;
    public DummyEvent? EventInfo;

    public virtual void UpdateData(BaseGenericNode node)
    {
        (Position, Rotation, Scale) = (node.Position, node.Rotation, node.Scale);
        (Comment, SceneObjectName, SceneObjectHierarchyPath) = (node.Comment, node.SceneObjectName, node.SceneObjectHierarchyPath);
        (Id, EventInfo) = (node.Id, node.EventInfo);
    }

    public BaseGenericNode CreateBaseGenericNode()
    {
        var node = CreateOwnNode();
        (node.Position, node.Rotation, node.Scale) = (Position, Rotation, Scale);
        (node.Comment, node.SceneObjectName, node.SceneObjectHierarchyPath) = (Comment, SceneObjectName, SceneObjectHierarchyPath);
        (node.Id, node.EventInfo) = (Id, EventInfo);
        return node;
    }

    /// <summary>A node of the twin's kind, with the fields that only this kind has.</summary>
    protected virtual BaseGenericNode CreateOwnNode() => new();
}
