namespace zr;

/// <summary>The player's display options for beasts and other players' summons.</summary>
public partial class CullManager
{
    /// <summary>Shows or hides beasts or summons. Never hides a boss or a follower of the local player. The selected foe keeps its name.</summary>
    public void SetMonsterVisible(bool is_visible, bool is_summon)
    {
        if (ActorManager.Instance is not { } actors)
            return;
        foreach (var follower in actors.FollowActorSet.Values)
        {
            if (is_summon && !BelongsToLocalPlayer(follower))
                follower.FollowDisplayOption(is_visible);
        }

        var chosen = LockTargetManager.Instance.SelectActor;
        foreach (var monster in actors.MonsterSet.Values.OfType<Monster>())
        {
            if (!monster.IsBoss() && monster.IsSummonMonster == is_summon && !(is_summon && BelongsToLocalPlayer(monster)))
                monster.mVisibleCtrl?.SetActorVisible(is_visible, false, monster == chosen, VisiblePriority.CULL);
        }
    }

    private static bool BelongsToLocalPlayer(Actor actor) => actor.CreateParamInfo?.master?.obj_idx == Game.Instance.LocalPlayerID.obj_idx;
}
