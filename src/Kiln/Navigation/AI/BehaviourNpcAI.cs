/*
 * Drives a person by the behaviour tree file handed to the constructor. InitAIFunction supplies
 * the leaves as an AINpcFunction, and the one condition handled here is passed to it, while other
 * names go to the base class. The default target follows from the relationship in the NPC's data:
 * a friendly person looks for monsters, a hostile one for players, and a neutral one gets no
 * target.
 */
using Tessel;
using zr;

/// <summary>The AI of a person who follows or fights.</summary>
public class BehaviourNpcAI(NpcPlayer npc, string aiFile) : BehaviourAI(npc)
{
    private const float Sight = 50;

    public override float GetActorViewRange() => Sight;

    public override string GetBehaivorTreeFile() => aiFile;

    public override void InitAIFunction() => AIFunction = new AINpcFunction(RunningProperty);

    public override Actor? GetDefaultTargetActor() => (RunningProperty.SelfActor as NpcPlayer)?.NpcData?.Relationship switch
    {
        null or Relationship.NEUTRAL => null,
        Relationship.FRIENDLY => NearestInSight(ActorManager.Instance?.MonsterSet),
        Relationship.HOSTILE => NearestInSight(ActorManager.Instance?.PlayerSet),
        _ => base.GetDefaultTargetActor(),
    };

    public override bool RunConditionImplement(string name, List<object?> arguments) =>
        name == "ConditionIsSeeLocalPlayer" ? ((AINpcFunction)AIFunction).ConditionIsSeeLocalPlayer() : base.RunConditionImplement(name, arguments);

    /// <summary>
    /// A null set counts as empty and gives null. The view range is checked once at the end,
    /// because if the nearest usable actor is out of range, so are the others.
    /// </summary>
    private Actor? NearestInSight(Dictionary<UnitID, Actor>? actors)
    {
        var nearest = new Nearest<Actor>(RunningProperty.SelfActorPos);
        foreach (var (_, actor) in actors ?? [])
        {
            if (IsUsable(actor))
                nearest.Offer(actor, actor.Position);
        }
        return nearest.Within(RunningProperty.ViewRange);
    }
}
