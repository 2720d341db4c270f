using Hearth;

/// <summary>Adds the game's components to its object by name.</summary>
public class MainInterface : Behaviour
{
    [Stored] public string[] GameComponents = [];

    protected override void OnCreated()
    {
        foreach (var name in GameComponents)
            AssemblyBridge.Instance.ComponentEmployer?.AddComponent(SceneObject, name);
    }
}
