using Hearth;

namespace zr;

/// <summary>Leads from a model in the scene back to the actor that it shows.</summary>
[ScriptVisible]
public class ActorComp : Behaviour
{
    public Actor? BindActor;

    protected override void OnTriggerEntered(Collider other) => BindActor?.NotifyTriggerEnter(other);

    protected override void OnTriggerLeft(Collider other) => BindActor?.NotifyTriggerExit(other);

    protected override void OnDestroyed() => BindActor = null;
}
