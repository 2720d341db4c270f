using Hearth;

/// <summary>Shows a picture that ships with the program in place of its object's own.</summary>
[ScriptVisible]
public class AddMajiaImage : Behaviour
{
    [Stored] public string Path = "";
    [Stored] public bool IsNativeSize;

    protected override void OnCreated() =>
        AssemblyBridge.Instance.ComponentEmployer?.SetMajiaPath(SceneObject, Path, IsNativeSize);
}
