using Hearth;

namespace zr;

/// <summary>Binds effects to an actor. Not built yet.</summary>
[ScriptVisible]
public class BindEffectBehavior(Actor owner) : IActorBehavior(owner)
{
    public BindEffectInfo InitBindEffectInfo(uint buffId, string effect, DBBuffSev.BindPos bindPos, bool followTarget, bool autoScale, int maxCount, bool isConnect, float scale, Actor? connectedActor, string bindBone) => new();
}
