namespace Hearth;

/// <summary>A scene being read in the background, to be built afterwards.</summary>
internal abstract class SceneSource
{
    public abstract bool IsReady { get; }

    /// <summary>0 to 1.</summary>
    public abstract float Progress { get; }

    /// <summary>Called before the old scene is destroyed; an exception here keeps the old scene.</summary>
    public virtual void Open()
    {
    }

    /// <summary>Fills the scene's surroundings and returns its roots. They are created outside the scenes, so that no
    /// callback runs before all of them exist.</summary>
    public abstract IReadOnlyList<SceneObject> Build(Scene scene);
}
