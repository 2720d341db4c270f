/*
 * Resolves a cast reported for an owner to the follower whose skill lists contain the skill,
 * trying pets before mercenaries.
 */
namespace zr;

/// <summary>Finds the follower to whom a skill of the owner really belongs.</summary>
public static class FollowUnitHelper
{
    /// <summary>
    /// Null for skill 0, for a caster without a follower controller, and for a skill that no
    /// follower has.
    /// </summary>
    public static Actor? GetSkillRealOwner(uint skillId, Actor? caster) =>
        skillId == 0 || caster?.mFollowUnitCtrl is not { } followers
            ? null
            : GetSkillRealCasterInFollowActorList(skillId, followers.GetFollowActorList(EUnitType.UNITTYPE_PET))
                ?? GetSkillRealCasterInFollowActorList(skillId, followers.GetFollowActorList(EUnitType.UNITTYPE_MERCENARY));

    public static Actor? GetSkillRealCasterInFollowActorList(uint skillId, List<UnitID?>? ids)
    {
        // A null list ends the loop at once, as a comparison with null is false. Ids without a
        // FollowActor behind them are passed over.
        for (var i = 0; i < ids?.Count; i++)
        {
            if (ActorManager.Instance?.GetActor(ids[i]) is FollowActor follower
                && (follower.CheckSkillIdIsInExSkillIdList(skillId) || follower.CheckSkillIdIsInCommonSkillIdList(skillId)))
                return follower;
        }
        return null;
    }

    public static bool CheckIsFollowUnitSkillUse(uint originType) => originType is Damage.CastByPet or Damage.CastByMercenary;
}
