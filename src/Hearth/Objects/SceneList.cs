namespace Hearth;

/// <summary>The active scene and the change to another.</summary>
public sealed class SceneList
{
    public Scene Active => throw new NotImplementedException();

    /// <summary>A new scene has become active; the name is its own.</summary>
    public event Action<string>? Loaded;

    /// <summary>Loads a scene by name from the open bundles; it becomes active in a later frame.</summary>
    public Operation Load(string name) => throw new NotImplementedException();

    internal void RaiseLoaded(string name) => Loaded?.Invoke(name);
}
