using System.Numerics;

namespace Hearth;

/// <summary>Base of the components that cameras draw in the world: meshes, skinned meshes, lines, trails and particles.</summary>
public abstract partial class Renderer : Component
{
    /// <summary>Axis-aligned box in world space. Classes without a <see cref="Space"/> override it.</summary>
    public virtual Bounds Bounds => OwnBounds.Transformed(Space!.LocalToWorld);

    /// <summary>"Default" or "UI", which is drawn above it; within a layer <see cref="SortingOrder"/> counts.</summary>
    [Stored] public string SortingLayer { get; set; } = SortingLayers.Default;

    /// <summary>Higher ones are drawn later. In the world, solid things also paint over transparent ones of a lower order.</summary>
    [Stored] public int SortingOrder { get; set; }

    /// <summary>Whether any enabled camera saw the renderer's bounds in the last frame.</summary>
    public bool IsVisible { get; internal set; }

    /// <summary>Animator of the figure that the renderer belongs to.</summary>
    internal Animator? Animator { get; private set; }

    internal int LayerBit => 1 << (SceneObject.Layer & 31);

    /// <summary>Place in the render system's list; -1 while the renderer is not listed.</summary>
    internal int Place { get; set; } = -1;

    /// <summary>The object with which the renderer's box moves; null if the box also changes by itself.</summary>
    internal virtual Transform? Space => null;

    /// <summary>The box relative to <see cref="Space"/>. Both are read again only after <see cref="NoteChange"/>.</summary>
    internal virtual Bounds OwnBounds => default;

    /// <summary>If false, the renderer has not moved yet, and calls <see cref="NoteChange"/> when it does.</summary>
    internal virtual bool Moves => true;

    [Stored] public bool CastShadows { get; set; } = true;

    [Stored] public bool ReceiveShadows { get; set; } = true;

    /// <summary>Index of a light map of the active scene; -1 = none. Only affects meshes with <see cref="Mesh.LightUv"/>.</summary>
    [Stored] public int LightmapIndex { get; set; } = -1;

    /// <summary>Scale (x, y) and offset (z, w) from the mesh's light coordinates to the light map's.</summary>
    [Stored] public Vector4 LightmapPlace { get; set; } = new(1, 1, 0, 0);

    protected internal override void OnEnabled()
    {
        OnAncestorsChanged();
        Application.Rendering.Add(this);
    }

    protected internal override void OnDisabled() => NoteChange();

    /// <summary>Looks up the animator again, since a part of a figure may move to another figure.</summary>
    internal override void OnAncestorsChanged()
    {
        Animator = GetComponentInParent<Animator>();
        NoteChange();
    }

    /// <summary>Call this when the renderer has stopped, or has another mesh, layer or animator.</summary>
    internal void NoteChange()
    {
        if (Place >= 0)
            Application.Rendering.NoteChange(this);
    }

    /// <summary>Whether the renderer is near enough to show anything.</summary>
    internal virtual bool IsInReachOf(Camera camera) => true;

    /// <summary>Adds the renderer's triangles to a camera's list.</summary>
    internal abstract void AddTo(DrawList list);
}
