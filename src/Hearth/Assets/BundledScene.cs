namespace Hearth;

/// <summary>A scene in an open bundle, read in the background with all that it refers to.</summary>
internal sealed class BundledScene(AssetSlot slot) : SceneSource
{
    private readonly AssetLoading _loading = new([slot], typeof(SceneFile));

    public override bool IsReady => _loading.Done;

    public override float Progress => _loading.Progress;

    public override IReadOnlyList<SceneObject> Build(Scene scene)
    {
        if (_loading.Asset is not SceneFile file)
            return [];
        var roots = file.Build(scene);
        EngineObject.DestroyNow(file);
        return roots;
    }
}
