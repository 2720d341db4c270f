using System.Numerics;
using Hearth;

/// <summary>Helpers for the objects that previews show.</summary>
internal static class PreviewObjects
{
    /// <summary>Seconds between two searches for parts that were attached later.</summary>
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

    /// <summary>Moves an object's renderers to a layer, except those on <paramref name="keptLayer"/> or on the layer for hidden objects.</summary>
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

    /// <summary>The world's camera does not see a preview, so its object would otherwise not be animated.</summary>
    public static void AlwaysAnimate(SceneObject root) => root.GetComponentInChildren<Animator>()?.Culling = AnimatorCulling.Always;
}
