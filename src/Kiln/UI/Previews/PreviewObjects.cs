using System.Numerics;
using Hearth;

/// <summary>What all previews do to the objects that they show.</summary>
internal static class PreviewObjects
{
    /// <summary>Seconds between two looks for parts that were attached later.</summary>
    public const float SweepPeriod = 1;

    private static readonly List<Renderer> _renderers = [];

    public static Transform NewChild(string name, Transform? parent)
    {
        var child = new SceneObject(name).Transform;
        child.SetParent(parent);
        return child;
    }

    public static void Place(Transform obj, Vector3 position, Vector3 eulerAngles, Vector3 scale) =>
        (obj.LocalPosition, obj.LocalEulerAngles, obj.LocalScale) = (position, eulerAngles, scale);

    /// <summary>Hidden renderers stay where they are, and so do those on <paramref name="keptLayer"/>.</summary>
    public static void MoveToLayer(SceneObject root, int layer, bool includeInactive, int? keptLayer = null)
    {
        root.GetComponentsInChildren(_renderers, includeInactive);
        foreach (var renderer in _renderers)
        {
            var obj = renderer.SceneObject;
            if (obj.Layer != Layers.Hide && obj.Layer != keptLayer)
                obj.Layer = layer;
        }
        _renderers.Clear();
    }

    /// <summary>The world's camera does not see a preview, and would leave it without a pose.</summary>
    public static void AlwaysAnimate(SceneObject root) => root.GetComponentInChildren<Animator>()?.Culling = AnimatorCulling.Always;
}
