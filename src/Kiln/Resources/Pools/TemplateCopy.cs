using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Remembers how a template has its copy, so that every wearer gets it from the pool like that.</summary>
internal sealed class TemplateCopy : Component
{
    private readonly record struct Part(Renderer Renderer, bool IsOn, bool IsActive, int Layer);

    private Part[] _parts = [];
    private Vector3 _scale;

    /// <summary>Marks a copy that nobody has worn yet.</summary>
    public static void Mark(SceneObject copy)
    {
        var mark = copy.AddComponent<TemplateCopy>();
        mark._scale = copy.Transform.LocalScale;
        mark._parts = Array.ConvertAll(
            copy.GetComponentsInChildren<Renderer>(includeInactive: true),
            part => new Part(part, part.Enabled, part.SceneObject.ActiveSelf, part.SceneObject.Layer));
    }

    /// <summary>Lays a copy below a pool's root, inactive and as good as new.</summary>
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

/// <summary>A component of an effect that begins anew with each wearer.</summary>
internal interface IReused
{
    /// <summary>The object goes back to its pool.</summary>
    void before_recycle();
}
