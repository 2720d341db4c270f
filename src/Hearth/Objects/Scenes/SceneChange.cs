namespace Hearth;

/// <summary>A scene on its way to become the active one.</summary>
internal sealed class SceneChange(string name, SceneSource? source) : Operation
{
    public bool IsReady => source is null or { IsReady: true };

    public override float Progress => Done ? 1 : source?.Progress ?? 0;

    public void Run(SceneList scenes)
    {
        if (source is null)
        {
            Log.Error($"no open bundle has the scene \"{name}\"");
        }
        else
        {
            try
            {
                scenes.Replace(name, source);
            }
            catch (Exception failure)
            {
                Log.Exception(failure);
            }
        }
        Complete();
    }
}
