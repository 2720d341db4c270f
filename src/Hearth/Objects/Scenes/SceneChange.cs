namespace Hearth;

/// <summary>A request to make another scene the active one.</summary>
internal sealed class SceneChange(string name, SceneSource? source) : Operation
{
    private readonly int _askedInFrame = Application.Clock.FrameCount;

    /// <summary>True in the next frame at the earliest, so that the caller can still clean up the old scene.</summary>
    public bool IsReady => Application.Clock.FrameCount > _askedInFrame && source is null or { IsReady: true };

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
                Log.Error($"the scene \"{name}\" cannot be built: {failure.Message}");
            }
        }
        Complete();
    }
}
