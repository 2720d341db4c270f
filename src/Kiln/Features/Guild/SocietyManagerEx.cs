using Hearth;

namespace zr;

/// <summary>What the scripts store about the player's society, and which members are near. Only the scripts clear it.</summary>
[ScriptVisible]
public class SocietyManagerEx : Singleton<SocietyManagerEx>
{
    /// <summary>A member of the society.</summary>
    [ScriptVisible]
    public class MemberInfo(uint id, string name)
    {
        public uint Id { get; set; } = id;

        public string Name { get; set; } = name;
    }

    private readonly OrderedDictionary<uint, MemberInfo> _members = [];

    /// <summary>Decides who may be attacked, so a change updates the signs over the players.</summary>
    public uint ID
    {
        get;
        set
        {
            field = value;
            PKModeManagerEx.Instance.UpdatePKIcons();
        }
    }

    public uint Level { get; set; }

    /// <summary>As set by the scripts, however many members are stored here.</summary>
    public uint MemberCount { get; set; }

    /// <summary>A known member keeps his name.</summary>
    public void AddMember(uint uuid, string name) => _members.TryAdd(uuid, new MemberInfo(uuid, name));

    public void RemoveMember(uint uuid) => _members.Remove(uuid);

    public void ClearMember() => _members.Clear();

    public void Reset() => ClearMember();

    public MemberInfo? GetMemberInfo(uint uuid) => _members.GetValueOrDefault(uuid);

    public bool IsMember(uint uuid) => _members.ContainsKey(uuid);

    public int GetMemberCount() => _members.Count;

    public bool HaveTeam() => _members.Count > 0;

    public Actor? GetMemberActor(uint uuid) => ActorManager.Instance?.GetPlayer(uuid);

    public bool IsAllInAOIRange() => !_members.Values.Any(IsAway);

    public List<MemberInfo> GetNotInAOIRangeMembers() => [.. _members.Values.Where(IsAway)];

    private bool IsAway(MemberInfo member) => GetMemberActor(member.Id) is null;
}
