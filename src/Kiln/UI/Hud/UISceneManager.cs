using Hearth;

/// <summary>Knows the backdrops of model previews by name.</summary>
public partial class UISceneManager : zr.Singleton<UISceneManager>
{
    private readonly Dictionary<string, SceneObject> _scenes = [];

    public IEnumerable<SceneObject> Scenes => _scenes.Values;

    /// <summary>A backdrop is drawn behind a window.</summary>
    public bool IsHaveSceneRendering() => false;

    /// <summary>The first of a name stays.</summary>
    public void AddScene(string name, SceneObject? scene)
    {
        if (scene.IsAlive() && !_scenes.TryAdd(name, scene))
            GameDebug.LogError("添加重复的场景！！！" + name);
    }
}
