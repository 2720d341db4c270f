using Hearth;

/// <summary>Holds the interface's and the scene's root for scripts.</summary>
[ScriptVisible]
public class SceneObjectControl : Behaviour
{
    [Stored] public SceneObject? uiPanel;
    [Stored] public SceneObject? scene;
}
