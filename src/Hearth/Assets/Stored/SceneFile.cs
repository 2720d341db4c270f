using System.Text.Json;

namespace Hearth;

/// <summary>A scene that is read but not built yet: its surroundings and its root trees.</summary>
internal sealed class SceneFile(JsonDocument json, IAssetReferences references) : Asset
{
    public IReadOnlyList<SceneObject> Build(Scene scene)
    {
        if (json.RootElement.TryGetProperty("surroundings", out var surroundings))
            new StoredReader(references, null).Fill(scene.Surroundings, surroundings, null);
        return json.RootElement.TryGetProperty("roots", out var roots) ? TreeReader.Read(roots.EnumerateArray(), references) : [];
    }

    private protected override void OnReleased() => json.Dispose();
}
