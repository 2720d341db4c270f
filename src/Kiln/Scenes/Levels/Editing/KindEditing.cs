/*
 * Connects each kind of node to the scene object that shows it while a level is edited. The base
 * class's RefreshSceneObjectInfo and LoadFromData handle name and pose first, then call the
 * overrides here, and only when an object exists. The setters can also be called directly, without
 * an object. Those for a radius change only the sphere that is shown, while the door's size and
 * the box's points are stored in the node.
 */
using System.Numerics;
using Hearth;

namespace Tessel;

public partial class Monster
{
    /// <summary>Shows how far the monster sees.</summary>
    public void SetHorizon(float radius)
    {
        // Must run before ShowRadius adds the sphere, because a missing sphere is the sign that
        // the layer has yet to be set. A radius of 0 removes the sphere, so the next positive one
        // sets the layer again.
        if (radius > 0 && EditedObject is { } shown && shown.GetComponent<SphereCollider>() == null)
            shown.Layer = Layers.Monster;
        ShowRadius(radius);
    }
}

public partial class MonsterGroup
{
    public void SetRadius(float radius) => ShowRadius(radius);

    protected override void LoadFromDataImplement(SceneObject shown) => SetRadius(SpawnRadius);
}

public partial class Tag
{
    public void SetRadius(float radius) => ShowRadius(radius);

    protected override void LoadFromDataImplement(SceneObject shown) => SetRadius(SphereRadius);
}

public partial class Collider
{
    protected override void RefreshSceneObjectInfoImplement(SceneObject shown)
    {
        Shape?.SetFromSceneObject(shown);
        TemplateInfo?.SetFromSceneObject(shown);
    }

    protected override void LoadFromDataImplement(SceneObject shown) => Shape?.SetCollider(shown);
}

public partial class Interaction
{
    protected override void RefreshSceneObjectInfoImplement(SceneObject shown)
    {
        Shape?.SetCollider(shown);
        TemplateInfo?.SetFromSceneObject(shown);
    }

    protected override void LoadFromDataImplement(SceneObject shown) => Shape?.SetCollider(shown);
}

public partial class OrdinaryObject
{
    protected override void RefreshSceneObjectInfoImplement(SceneObject shown) => TemplateInfo?.SetFromSceneObject(shown);
}

public partial class Poison
{
    protected override void RefreshSceneObjectInfoImplement(SceneObject shown) => TemplateInfo?.SetFromSceneObject(shown);
}

public partial class Door
{
    private const float BoxHeight = 0.01f;

    public void SetSize(float x, float y)
    {
        Size = new Vector2(x, y);
        // The size is flat, so its y becomes the box's z, and the box's own y is the thin fixed
        // height.
        EditedObject?.GetOrAddComponent<BoxCollider>().Size = new Vector3(x, BoxHeight, y);
    }

    /// <summary>The corners of the node's box on the ground, as x and z.</summary>
    public Vector2[] GetPoints() => EditedObject?.GetComponent<BoxCollider>()?.Bounds is { Min: var min, Max: var max }
        ? [new(min.X, min.Z), new(min.X, max.Z), new(max.X, max.Z), new(max.X, min.Z)]
        : [];

    protected override void LoadFromDataImplement(SceneObject shown) => SetSize(Size.X, Size.Y);
}

public partial class Box
{
    /// <summary>Removes points from the end, or adds new ones in a diagonal line.</summary>
    public void SetPointCount(uint count)
    {
        if (count == PointCount)
            return;

        // New points start from where the object stands now, which may differ from the stored
        // position until the next refresh.
        var (old, origin) = (Points ?? [], EditedObject?.Transform.Position ?? Position);
        PointCount = count;
        // The offset grows with the index in the whole list. Going from 2 points to 4 with a
        // TriggerRaidus of 1 keeps the first two and adds origin + (9, 0, 9) and origin + (12, 0,
        // 12).
        Points = [.. Enumerable.Range(0, (int)count).Select(i => i < old.Count ? old[i] : origin + new Vector3(3, 0, 3) * TriggerRaidus * (i + 1))];
    }
}
