namespace Hearth;

/// <summary>What a scene is built from, once it was read in the background.</summary>
internal abstract class SceneSource
{
    public abstract bool IsReady { get; }

    /// <summary>0 to 1.</summary>
    public abstract float Progress { get; }

    /// <summary>Comes before the old scene goes: whoever throws here leaves that one standing.</summary>
    public virtual void Open()
    {
    }

    /// <summary>Fills the scene's surroundings and returns its roots, made outside the scenes, so that no callback
    /// runs before all of them exist.</summary>
    public abstract IReadOnlyList<SceneObject> Build(Scene scene);
}
