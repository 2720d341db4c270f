namespace zr;

/// <summary>The player's mount, and the extra skills of the main pet and mercenary.</summary>
public partial class LocalPlayerManager
{
    /// <summary>The mount's level, which only scripts set and read.</summary>
    public uint MountLv;

    private uint _mountId;
    private bool _knowsWhetherMountsOpened;
    private bool _haveMountsOpened;

    public List<uint> MainPetExSkills { get; } = [];

    public List<uint> MainMercenaryExSkills { get; } = [];

    public uint MountId
    {
        get => _mountId;
        set
        {
            if (value == _mountId)
                return;
            _mountId = value;
            ClientEventMgr.Fire(ClientEvent.CE_MOUNT_LOCAL_PLAYER_CHANGED_ID_IN_SCENE);
        }
    }

    /// <summary>The player's first mount. Setting one records, for good, that the mount system has been opened.</summary>
    public uint FristGetNewMountId
    {
        get;
        set
        {
            if (value == field)
                return;
            field = value;
            if (value != 0 && HasRole)
            {
                CustomDataMgr.Instance.AddCustomData(CustomDataType.IsOpenSysMount, 1, true);
                _haveMountsOpened = true;
            }

            Player?.mRideCtrl?.ClearAutoRideUpCD();
            ClientEventMgr.Fire(ClientEvent.CE_MOUNT_EXCHANGE_FIRST_GETING_NEW_MOUNT_ID);
        }
    }

    /// <summary>Whether the mount system has been opened. Also true while there is no role.</summary>
    public bool HasOpenSysMount => !InitHasOpenSysMount() || _haveMountsOpened;

    private static bool HasRole => Uuid != uint.MaxValue;

    private static Actor? Pet => ActorManager.Instance?.GetActor(Player?.CurrentPet);

    private static Actor? Mercenary => ActorManager.Instance?.GetActor(Player?.CurrentMercenary);

    public bool IsFinishOpenMountAnim() => InitHasOpenSysMount() && _haveMountsOpened;

    public void ResetOpenSysMount()
    {
        _knowsWhetherMountsOpened = false;
        InitHasOpenSysMount();
    }

    /// <param name="state">0 to dismount, 1 to mount.</param>
    public void MountOperate(uint state)
    {
        if (state == 0)
            Player?.mRideCtrl?.UnRide(true, null);
        else if (state == 1)
            Player?.mRideCtrl?.Ride(true, null);
    }

    public bool IsRiding() => Player?.mRideCtrl is { IsPlayerRiding: true };

    public void AddMainPetExSkill(uint skillId) => AddSkill(MainPetExSkills, skillId, Pet);

    public void AddMainMercenaryExSkill(uint skillId) => AddSkill(MainMercenaryExSkills, skillId, Mercenary);

    public void ClearMainPetExSkills() => ClearSkills(MainPetExSkills, Pet);

    public void ClearMainMercenaryExSkills() => ClearSkills(MainMercenaryExSkills, Mercenary);

    /// <returns>Whether it is known if mounts have been opened.</returns>
    private bool InitHasOpenSysMount()
    {
        if (_knowsWhetherMountsOpened || !HasRole)
            return _knowsWhetherMountsOpened;
        _haveMountsOpened = UserPlayerPrefs.Instance.GetInt($"{Uuid}IsOpenSysMount", 0) == 1
            || CustomDataMgr.Instance.IsExistCustomData(CustomDataType.IsOpenSysMount, 1);
        return _knowsWhetherMountsOpened = true;
    }

    private static void AddSkill(List<uint> skills, uint allSkillId, Actor? follower)
    {
        skills.Add(DBManager.Instance.GetDB<DBDataAllSkill>()?.GetSubSkillIdByAllSkillId(allSkillId) ?? 0);
        follower?.AddSkillCastInfo(skills[^1], SkillInfoBehavior.AlwaysCast);
    }

    private static void ClearSkills(List<uint> skills, Actor? follower)
    {
        skills.Clear();
        follower?.SetSkillCastInfo(skills);
    }
}
