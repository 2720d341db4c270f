using Hearth;
using Net;

namespace zr.instance_behaviour;

/// <remarks>Ownership: the players and the team who would get a boss's kill. Their name plates carry a mark.</remarks>
public partial class BossBehaviour
{
    /// <summary>The trial instance has one boss, which its message does not name.</summary>
    private const uint TrialBoss = 1;

    // Both are keyed by the boss's object index.
    private readonly Dictionary<uint, uint> _owningTeams = [];
    private readonly Dictionary<uint, List<UpdateBossAffiItem>> _owners = [];

    /// <summary>Whether a player owned a boss before the last message, and whether he does now.</summary>
    [ScriptVisible]
    public class UpdateBossAffiItem
    {
        public uint m_player_id;
        public bool m_before_isAffi;
        public bool m_now_isAffi;
    }

    public bool IsAffiliation(Actor? actor) => actor is not null && actor.IsPlayer() && IsAffiliation(actor.UID.obj_idx, 0);

    /// <summary>Whether the player or team owns any boss; team 0 is no team.</summary>
    public bool IsAffiliation(uint uuid, uint teamId)
    {
        foreach (var owners in _owners.Values)
        {
            if (Find(owners, uuid) is { m_now_isAffi: true })
                return true;
        }
        return teamId != 0 && _owningTeams.ContainsValue(teamId);
    }

    public bool IsAffiliation(uint boss, uint uuid, uint teamId) =>
        (_owners.TryGetValue(boss, out var owners) && Find(owners, uuid) is { m_now_isAffi: true })
        || (teamId != 0 && _owningTeams.GetValueOrDefault(boss) == teamId);

    public List<UpdateBossAffiItem> GetOneBossAffiItemArray_tryAdd(uint boss) =>
        _owners.TryGetValue(boss, out var owners) ? owners : _owners[boss] = [];

    /// <summary>Refreshes the plates of players whose claim has changed, and forgets those who lost it.</summary>
    public void UpdateAffiliation(List<UpdateBossAffiItem> owners)
    {
        for (var i = owners.Count - 1; i >= 0; i--)
        {
            var owner = owners[i];
            if (owner.m_before_isAffi == owner.m_now_isAffi)
                continue;
            Fight.Unit(owner.m_player_id)?.UpdateNameStyle();
            if (!owner.m_now_isAffi)
                owners.RemoveAt(i);
        }
    }

    private static UpdateBossAffiItem? Find(List<UpdateBossAffiItem> owners, uint uuid)
    {
        foreach (var owner in owners)
        {
            if (owner.m_player_id == uuid)
                return owner;
        }
        return null;
    }

    private static bool IsOnOwnSide(uint uuid) =>
        TeamManager.Instance.TeamId != 0 ? TeamManager.Instance.IsMember(uuid) : ActorHelper.IsLocalPlayer(uuid);

    private void OnTrialOwners(S2CDungeonBossGuideAffi message)
    {
        if (SceneHelp.Instance.IsInWorldBossExperienceInstance)
            SetOwners(TrialBoss, message.uuids, onlyOwnSide: false);
    }

    private void OnOwners(S2CBossAffilis message)
    {
        _owningTeams[message.boss] = message.team_id;

        // Everyone on the map gets the message, even players too far away to know the boss.
        var isSearchBoss = ActorManager.Instance?.GetMonsterActorID(message.boss) is > 0 and var actorId && ActorHelper.IsSearchBoss(actorId);
        SetOwners(message.boss, message.uuids, onlyOwnSide: isSearchBoss);
    }

    private void SetOwners(uint boss, List<uint> uuids, bool onlyOwnSide)
    {
        var owners = GetOneBossAffiItemArray_tryAdd(boss);
        foreach (var owner in owners)
            (owner.m_before_isAffi, owner.m_now_isAffi) = (owner.m_now_isAffi, false);

        foreach (var uuid in uuids)
        {
            if (Find(owners, uuid) is not { } owner)
                owners.Add(owner = new UpdateBossAffiItem { m_player_id = uuid });
            owner.m_now_isAffi = !onlyOwnSide || IsOnOwnSide(uuid);
        }
        UpdateAffiliation(owners);
    }
}
