namespace Hearth;

/// <summary>What lives in a scene: an object or one of its components.</summary>
public abstract class SceneMember : EngineObject
{
    private protected SceneMember()
    {
    }

    /// <summary>The object itself, or the one that carries the component. Readable also after destruction.</summary>
    public SceneObject SceneObject { get; private set; } = null!;

    public Transform Transform { get; private set; } = null!;

    internal void BelongTo(SceneObject owner, Transform transform) => (SceneObject, Transform) = (owner, transform);
}
