using Hearth;

/// <summary>Keeps an actor's renderers in one render queue, as needed among windows.</summary>
public class ActorRenderqueueComponent : Behaviour
{
    [Stored] public int ExplicitRenderQueue;

    private Renderer[] _renderers = [];

    protected override void OnStart() => _renderers = GetComponentsInChildren<Renderer>();

    protected override void OnLateUpdate()
    {
        foreach (var renderer in _renderers)
        {
            if (renderer.IsAlive() && renderer.Material is { } material && material.RenderQueue != ExplicitRenderQueue)
                material.RenderQueue = ExplicitRenderQueue;
        }
    }
}
