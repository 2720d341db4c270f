namespace Hearth;

/// <summary>One loaded scene with its roots and surroundings.</summary>
public sealed class Scene
{
    internal Scene(string name) => Name = name;

    public string Name { get; }

    public Surroundings Surroundings { get; internal set; } = new();

    public IReadOnlyList<SceneObject> Roots => throw new NotImplementedException();
}
