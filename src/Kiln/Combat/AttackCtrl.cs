namespace zr;

/// <summary>An actor's fighting: its target and its casts. Not built yet.</summary>
public partial class AttackCtrl(Actor? owner) : BaseCtrl(owner)
{
    /// <summary>Null without a target.</summary>
    public ActorComp? CurSelectActor;

    public static void RegisterAllMessage()
    {
    }

    /// <summary>Whether the owner's state forbids the skill.</summary>
    public virtual bool IsAttackDisable(uint skillId) => false;
}
