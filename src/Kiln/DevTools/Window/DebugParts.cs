using Hearth;

namespace Kiln;

/// <summary>Finds the required parts of the debug window's template, and throws with the name of a missing one.</summary>
internal static class DebugParts
{
    public static SceneObject Part(this SceneObject root, string path) => root.Part<Transform>(path).SceneObject;

    public static T Part<T>(this SceneObject root, string path) where T : Component =>
        root.Transform.Find(path)?.GetComponent<T>() ?? throw new InvalidDataException($"{root.Name} has no {typeof(T).Name} at {path}");

    public static void OnClick(this SceneObject root, string path, Action action) => root.Part<Button>(path).Clicked.Add(action);
}
