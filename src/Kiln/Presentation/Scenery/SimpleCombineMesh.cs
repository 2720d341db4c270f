using Hearth;

/// <summary>Combines the static meshes of a streamed part of a map for drawing.</summary>
public class SimpleCombineMesh : Behaviour
{
    private const string SceneTag = "DynamicScene";

    protected override void OnStart()
    {
        if (SceneObject.Tag != SceneTag)
            return;
        Application.Rendering.CombineStatic(SceneObject);
        GameDebug.Log("SimpleCombineMesh");
    }
}
