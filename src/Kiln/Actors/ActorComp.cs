using Hearth;

namespace zr;

/// <summary>Leads from a model in the scene back to the actor that it shows.</summary>
public partial class ActorComp : Behaviour
{
    public Actor? BindActor;
}
