using Hearth;

/// <summary>Has the still parts of a streamed piece of map drawn together.</summary>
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
