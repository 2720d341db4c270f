namespace Hearth;

/// <summary>The active scene and the change to another.</summary>
public sealed class SceneList
{
    private readonly Scene _kept = new("");
    private readonly Queue<SceneChange> _changes = new();
    private readonly Scene[] _all;

    internal SceneList() => _all = [new Scene(""), _kept];

    public Scene Active => _all[0];

    /// <summary>The active scene, and the roots that outlive the change of scenes.</summary>
    internal ReadOnlySpan<Scene> All => _all;

    /// <summary>Finds a scene by name in the open bundles; none = unknown.</summary>
    internal Func<string, SceneSource?>? Source { get; set; }

    /// <summary>A new scene has become active; the name is its own.</summary>
    public event Action<string>? Loaded;

    /// <summary>Loads a scene by name from the open bundles; it becomes active in a later frame.</summary>
    public Operation Load(string name)
    {
        var change = new SceneChange(name, Source?.Invoke(name));
        _changes.Enqueue(change);
        return change;
    }

    internal Scene SceneFor(SceneObject root) => root.KeptAcrossScenes ? _kept : Active;

    /// <summary>Makes the scenes active that were asked for until now and are read, in the order asked.</summary>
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
        // Callbacks may leave new objects behind, which go as well.
        for (var round = 0; round < 3 && scene.RootList.Count > 0; round++)
        {
            using var roots = new Snapshot<SceneObject>();
            roots.Items.AddRange(scene.RootList);
            foreach (var root in roots.Items)
                root.DestroyNow();
        }
    }
}
