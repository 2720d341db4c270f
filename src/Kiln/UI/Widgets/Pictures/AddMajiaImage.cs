using Hearth;

/// <summary>Loads the picture of another brand of the game.</summary>
[ScriptVisible]
public class AddMajiaImage : Behaviour
{
    [Stored] public string Path = "";
    [Stored] public bool IsNativeSize;

    protected override void OnCreated() =>
        AssemblyBridge.Instance.ComponentEmployer?.SetMajiaPath(SceneObject, Path, IsNativeSize);
}
