using Hearth;

namespace Tessel;

public partial class NodeTemplateInfo
{
    /// <summary>Copies the pose of the child that carries the model.</summary>
    public void SetFromSceneObject(SceneObject shown)
    {
        if (shown.Transform.Find(Define.NODE_CHILD_TEMPLATE_SCENEOBJECT_NAME) is { } model)
            (LocalPosition, LocalScale, LocalRotation) = (model.LocalPosition, model.LocalScale, model.LocalRotation);
    }

    /// <summary>Does nothing: the editor loads the model itself.</summary>
    public void SetToSceneObject(SceneObject shown)
    {
    }
}

public partial class ShapeInfo
{
    public static void HideAllCollider(SceneObject shown)
    {
        foreach (var collider in shown.Components.Where(component => component is SphereCollider or BoxCollider).ToList())
            collider.Enabled = false;
    }

    /// <summary>Leaves one collider of this shape enabled on the object.</summary>
    public void SetCollider(SceneObject shown)
    {
        HideAllCollider(shown);
        if (Type == ShapeType.BOX)
            Show(shown.GetOrAddComponent<BoxCollider>()).Size = BoxSize;
        else if (Type == ShapeType.SPHERE)
            Show(shown.GetOrAddComponent<SphereCollider>()).Radius = SphereRadius;
    }

    /// <summary>If the object has both a box and a sphere, the box counts.</summary>
    public void SetFromSceneObject(SceneObject shown)
    {
        if (shown.GetComponent<SphereCollider>() is { Enabled: true } sphere)
            (Type, SphereRadius, IsTrigger) = (ShapeType.SPHERE, sphere.Radius, sphere.IsTrigger);
        if (shown.GetComponent<BoxCollider>() is { Enabled: true } box)
            (Type, BoxSize, IsTrigger) = (ShapeType.BOX, box.Size, box.IsTrigger);
    }

    public bool CheckCollider(SceneObject shown) => Type switch
    {
        ShapeType.BOX => shown.GetComponent<BoxCollider>() is { Enabled: true },
        ShapeType.SPHERE => shown.GetComponent<SphereCollider>() is { Enabled: true },
        _ => false,
    };

    private T Show<T>(T collider) where T : Hearth.Collider
    {
        (collider.IsTrigger, collider.Enabled) = (IsTrigger, true);
        return collider;
    }
}

public static partial class DataHelper
{
    private const float GizmoAlpha = 0.2f;

    private static readonly Dictionary<Type, Color> _gizmoColors = new()
    {
        [typeof(MonsterGroup)] = new(1, 0, 0),
        [typeof(Monster)] = new(1, 0, 1),
        [typeof(Collider)] = new(1, 1, 0),
        [typeof(NPC)] = new(0, 1, 0),
        [typeof(Interaction)] = new(0, 1, 1),
        [typeof(OrdinaryObject)] = new(0.5f, 0.5f, 0.5f),
    };

    /// <summary>The colour in which an editor draws nodes of exactly this kind.</summary>
    public static Color GetNodeGizmoColor(Type kind) => _gizmoColors.GetValueOrDefault(kind, Color.White) with { A = GizmoAlpha };

    public static string GetFullPathOfSceneObject(SceneObject? item) =>
        item?.Transform.Parent is { } parent ? $"{GetFullPathOfSceneObject(parent.SceneObject)}/{item.Name}" : item?.Name ?? "";

    /// <summary>The children leave their parent at once, and are destroyed at the end of the frame.</summary>
    public static void ClearChildren(Transform? parent)
    {
        parent?.DestroyChildren();
        parent?.DetachChildren();
    }
}
