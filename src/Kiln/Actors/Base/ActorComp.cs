using Hearth;

namespace zr;

/// <summary>Links a model in the scene to the actor that it shows.</summary>
[ScriptVisible]
public class ActorComp : Behaviour
{
    public Actor? BindActor;

    protected override void OnTriggerEntered(Collider other) => BindActor?.NotifyTriggerEnter(other);

    protected override void OnTriggerLeft(Collider other) => BindActor?.NotifyTriggerExit(other);

    protected override void OnDestroyed() => BindActor = null;
}
