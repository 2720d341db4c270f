namespace Hearth;

/// <summary>Base of what cameras draw in the world: meshes, skinned meshes, lines, trails and particles.</summary>
public abstract partial class Renderer : Component
{
    /// <summary>World box.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>"Default" or "UI", lowest first; then <see cref="SortingOrder"/> counts.</summary>
    [Stored] public string SortingLayer { get; set; } = "Default";

    [Stored] public int SortingOrder { get; set; }
}
