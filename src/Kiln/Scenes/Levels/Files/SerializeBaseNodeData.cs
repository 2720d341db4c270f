using System.Numerics;
using Tessel.External;

namespace Tessel;

/// <summary>A level's node in a binary level file. The fields are the members of its record, in the same order.</summary>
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

    public virtual void UpdateData(BaseGenericNode node) => CopyFields(node, this);

    public BaseGenericNode CreateBaseGenericNode()
    {
        var node = NewNode();
        CopyFields(this, node);
        return node;
    }

    protected virtual BaseGenericNode NewNode() => new();

    /// <summary>Matches fields by name, ignoring case. Of two equal names, the derived class's counts.</summary>
    /// <remarks>Both objects then share the lists and records in their fields.</remarks>
    private static void CopyFields(object from, object to)
    {
        var sources = LevelClasses.FieldsOf(from.GetType());
        foreach (var field in LevelClasses.FieldsOf(to.GetType()))
        {
            if (Array.Find(sources, source => source.Name.Equals(field.Name, StringComparison.OrdinalIgnoreCase)) is { } source)
                field.SetValue(to, source.GetValue(from));
        }
    }
}
