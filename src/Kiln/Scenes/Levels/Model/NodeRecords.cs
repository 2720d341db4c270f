using System.Numerics;
using Hearth;

namespace Tessel;

/// <summary>The model of a node and its pose relative to the node.</summary>
[ScriptVisible]
public partial class NodeTemplateInfo
{
    /// <summary>Asset path below "Assets/"; empty if there is no model.</summary>
    public string? TemplateFile = "";

    public Vector3 LocalPosition;
    public Vector3 LocalScale = Vector3.One;
    public Quaternion LocalRotation = Quaternion.Identity;
}

/// <summary>The shapes that a node's volume can have.</summary>
public enum ShapeType : byte
{
    SPHERE = 0,
    BOX = 1,
}

/// <summary>The volume of a node.</summary>
[ScriptVisible]
public partial class ShapeInfo
{
    public ShapeType Type;
    public float SphereRadius = 1;
    public Vector3 BoxSize = Vector3.One;
    public bool IsTrigger = true;
}

/// <summary>Declared by the level toolkit; it has no values.</summary>
public enum InteractiveType;

/// <summary>Copies its values into another object.</summary>
public interface ICloneableTo
{
    /// <param name="target">Null to create a new one.</param>
    object CloneTo(object? target);
}
