using System.Numerics;

namespace Hearth;

/// <summary>Base of what cameras draw in the world: meshes, skinned meshes, lines, trails and particles.</summary>
public abstract partial class Renderer : Component
{
    /// <summary>World box.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>"Default" or "UI", lowest first; then <see cref="SortingOrder"/> counts.</summary>
    [Stored] public string SortingLayer { get; set; } = SortingLayers.Default;

    [Stored] public int SortingOrder { get; set; }

    /// <summary>At least one camera saw its bounds in the last frame.</summary>
    public bool IsVisible { get; internal set; }

    /// <summary>That of the figure to which it belongs.</summary>
    internal Animator? Animator { get; private set; }

    internal int LayerBit => 1 << (SceneObject.Layer & 31);

    /// <summary>Set by the render system while the renderer is in its list.</summary>
    internal bool IsListed { get; set; }

    [Stored] public bool CastShadows { get; set; } = true;

    [Stored] public bool ReceiveShadows { get; set; } = true;

    /// <summary>Among the light maps of the active scene; -1 = none. It acts on meshes that have <see cref="Mesh.LightUv"/>.</summary>
    [Stored] public int LightmapIndex { get; set; } = -1;

    /// <summary>Scale (x, y) and offset (z, w) from the mesh's coordinates to those of the light map.</summary>
    [Stored] public Vector4 LightmapPlace { get; set; } = new(1, 1, 0, 0);

    protected internal override void OnEnabled()
    {
        OnAncestorsChanged();
        Application.Rendering.Add(this);
    }

    /// <summary>A part of a figure may be hung on another one.</summary>
    internal override void OnAncestorsChanged() => Animator = GetComponentInParent<Animator>();

    /// <summary>False for one that is too far away to show anything.</summary>
    internal virtual bool IsInReachOf(Camera camera) => true;

    /// <summary>Puts what it shows into a camera's list.</summary>
    internal abstract void AddTo(DrawList list);
}
