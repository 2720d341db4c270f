namespace Hearth;

/// <summary>Holds the active scene and changes to others.</summary>
public sealed class SceneList
{
    private readonly Scene _kept = new("");
    private readonly Queue<SceneChange> _changes = new();
    private readonly Scene[] _all;

    internal SceneList() => _all = [new Scene(""), _kept];

    public Scene Active => _all[0];

    /// <summary>The active scene, and the one whose roots survive scene changes.</summary>
    internal ReadOnlySpan<Scene> All => _all;

    /// <summary>Finds a scene by name in the open bundles; gives null for an unknown name.</summary>
    internal Func<string, SceneSource?>? Source { get; set; }

    /// <summary>Raised with the scene's name when a new scene has become active.</summary>
    public event Action<string>? Loaded;

    /// <summary>Loads a scene by name from the open bundles; it becomes active in a later frame.</summary>
    public Operation Load(string name)
    {
        var change = new SceneChange(name, Source?.Invoke(name));
        _changes.Enqueue(change);
        return change;
    }

    internal Scene SceneFor(SceneObject root) => root.KeptAcrossScenes ? _kept : Active;

    /// <summary>Activates the requested scenes that are ready, in the order of the requests.</summary>
    internal void RunChanges()
    {
        for (var count = _changes.Count; count > 0 && _changes.Peek().IsReady; count--)
            _changes.Dequeue().Run(this);
    }

    internal void Replace(string name, SceneSource source)
    {
        source.Open();
        DestroyRoots(Active);
        var scene = new Scene(name);
        var roots = source.Build(scene);
        _all[0] = scene;
        SceneObject.EnterScene([.. roots]);
        if (Loaded is null)
            return;
        foreach (Action<string> listener in Loaded.GetInvocationList())
            Guard.Run(listener, name);
    }

    internal void DestroyEverything()
    {
        DestroyRoots(Active);
        DestroyRoots(_kept);
    }

    private static void DestroyRoots(Scene scene)
    {
        // Callbacks may create new objects, which must be destroyed too.
        for (var round = 0; round < 3 && scene.RootList.Count > 0; round++)
        {
            using var roots = new Snapshot<SceneObject>();
            roots.Items.AddRange(scene.RootList);
            foreach (var root in roots.Items)
                root.DestroyNow();
        }
    }
}
