namespace Hearth;

/// <summary>A scene in a bundle, read in the background with everything it refers to.</summary>
internal sealed class BundledScene(AssetSlot slot) : SceneSource
{
    private readonly AssetLoading _loading = new([slot], typeof(SceneFile));
    private SceneFile? _file;

    public override bool IsReady => _loading.Done;

    public override float Progress => _loading.Progress;

    /// <remarks>The file is read again if another load of this scene has used it up.</remarks>
    public override void Open() =>
        _file = slot.Load() as SceneFile ?? throw new InvalidDataException("its file cannot be read");

    public override IReadOnlyList<SceneObject> Build(Scene scene)
    {
        var roots = _file!.Build(scene);
        EngineObject.DestroyNow(_file);
        return roots;
    }
}
