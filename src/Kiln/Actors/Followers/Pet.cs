using Hearth;
using zr;

/// <summary>A player's pet.</summary>
[ScriptVisible]
public class Pet : FollowActor
{
    public uint PetId;

    /// <summary>The skills in the pet's cast list. They tell whether a cast that the server reports for the owner is the pet's.</summary>
    public override List<uint> CommonSkillIds => GetBehavior<SkillInfoBehavior>()?.ListedIds ?? base.CommonSkillIds;

    public override bool IsPet() => true;

    public override void InitAOIData(UnitCacheInfo info)
    {
        PetId = info.AOIPet?.pet_id ?? 0;
        base.InitAOIData(info);
    }
}

/// <summary>The local player's pet; scripts set its skills.</summary>
public class LocalPet : Pet
{
    public override void OnResLoaded()
    {
        base.OnResLoaded();
        ClientEventMgr.Fire(ClientEvent.CE_PET_CREATED, new CEventObjectArgs([UID.obj_idx, TypeIdx, PetId]));
        EmptyNamePlate();
    }

    protected override void SetUp()
    {
        base.SetUp();
        SetSkillCastInfo(LocalPlayerManager.Instance.MainPetExSkills);
        NamePlate?.Active(GetModelParent());
        NameSceneObject(nameof(LocalPet));
    }
}

/// <summary>Another player's pet; it has the first skill of its row.</summary>
public class RemotePet : Pet
{
    public override void ResetCtrls()
    {
        base.ResetCtrls();
        ListenOnly();
    }

    protected override void SetUp()
    {
        base.SetUp();
        if (DBManager.Instance.GetDB<DBPet>()?.GetOnePetInfo(PetId)?.Skills is [var first, ..])
            AddSkillCastInfo(SubSkillOf(first.skill_id), SkillInfoBehavior.AlwaysCast);
        NameSceneObject(nameof(RemotePet));
        FollowDisplayOption(ShieldManager.Instance.SummonMonsterVisible);
    }
}
