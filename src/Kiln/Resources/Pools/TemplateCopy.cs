using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Remembers a copy's scale and the state of its renderers, to restore them when it returns to its pool.</summary>
internal sealed class TemplateCopy : Component
{
    private readonly record struct Part(Renderer Renderer, bool IsOn, bool IsActive, int Layer);

    private Part[] _parts = [];
    private Vector3 _scale;

    /// <summary>Marks a copy that has not been used yet.</summary>
    public static void Mark(SceneObject copy)
    {
        var mark = copy.AddComponent<TemplateCopy>();
        mark._scale = copy.Transform.LocalScale;
        mark._parts = Array.ConvertAll(
            copy.GetComponentsInChildren<Renderer>(includeInactive: true),
            part => new Part(part, part.Enabled, part.SceneObject.ActiveSelf, part.SceneObject.Layer));
    }

    /// <summary>Puts a copy under a pool's root, inactive, with its original scale and renderers.</summary>
    public static void PutAway(SceneObject copy, Transform? root)
    {
        copy.SetActive(false);
        copy.Transform.SetParent(root);
        var reused = KilnEngine.Pool<IReused>.List.New();
        copy.GetComponentsInChildren(reused, includeInactive: true);
        foreach (var component in reused)
            component.before_recycle();
        KilnEngine.Pool<IReused>.List.Free(reused);
        copy.GetComponent<TemplateCopy>()?.Restore();
    }

    private void Restore()
    {
        Transform.LocalScale = _scale;
        foreach (var (renderer, isOn, isActive, layer) in _parts)
        {
            if (!renderer.IsAlive())
                continue;
            (renderer.Enabled, renderer.SceneObject.Layer) = (isOn, layer);
            if (renderer.SceneObject != SceneObject)
                renderer.SceneObject.SetActive(isActive);
        }
    }
}

/// <summary>A component of a pooled model or effect that starts again with each user.</summary>
internal interface IReused
{
    /// <summary>Called when the object returns to its pool.</summary>
    void before_recycle();
}
