namespace Hearth;

/// <summary>Replaces the scene's fog, sky and light while it is enabled, for cut-scenes with their own stage.</summary>
public sealed class StageSurroundings : Component
{
    private (Scene Scene, Surroundings Surroundings) _before;

    [Stored] public Surroundings Surroundings { get; set; } = new();

    protected internal override void OnEnabled()
    {
        var scene = Application.Scenes.Active;
        _before = (scene, scene.Surroundings);
        scene.Surroundings = Surroundings;
    }

    protected internal override void OnDisabled() => _before.Scene.Surroundings = _before.Surroundings;
}
