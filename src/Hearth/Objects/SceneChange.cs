/*
 * Replaces the active scene by handing the name and build function to the scene list; a failure is
 * only logged.
 */
namespace Hearth;

/// <summary>A scene on its way to become the active one.</summary>
internal sealed class SceneChange(string name, Func<Scene, IReadOnlyList<SceneObject>>? build) : Operation
{
    public void Run(SceneList scenes)
    {
        if (build is null)
        {
            Log.Error($"no open bundle has the scene \"{name}\"");
        }
        else
        {
            try
            {
                scenes.Replace(name, build);
            }
            catch (Exception failure)
            {
                Log.Exception(failure);
            }
        }
        // Reached after a failure too, so completion does not prove success.
        Complete();
    }
}
