namespace Hearth;

/// <summary>Base of scene objects and their components.</summary>
public abstract class SceneMember : EngineObject
{
    private protected SceneMember()
    {
    }

    /// <summary>The object itself, or the component's object. Readable even after destruction.</summary>
    public SceneObject SceneObject { get; private set; } = null!;

    public Transform Transform { get; private set; } = null!;

    internal void BelongTo(SceneObject owner, Transform transform) => (SceneObject, Transform) = (owner, transform);
}
