using Hearth;

namespace zr.Equip;

/// <summary>Answers questions about equipment, and changes the parts that a figure wears.</summary>
[ScriptVisible]
public static partial class EquipHelper
{
    private const uint WeaponPos = 1, BodyPos = 3, WingPos = 101, ElfinPos = 102;

    public static string GetEquipLvStepName(uint lvStep) => lvStep + TextHelper.GetConstText("MOUNT_EQUIP_LV");

    /// <summary>Removes every id whose row belongs to that part of the body.</summary>
    public static void DelEquipPart(List<uint>? shows, DBAvatarPart.BODY_PART body_part) =>
        shows?.RemoveAll(id => DBAvatarPart.GetAvatarPartData(id)?.part == body_part);

    /// <summary>Returns the model's id, or 0 if there is no such actor or the place does not show on a figure.</summary>
    public static uint ChangeEquipPart(UnitID id, uint modelId, uint equipPos)
    {
        if (ActorManager.Instance?.GetActor(id) is not { mAvatarCtrl: { } avatar } actor)
            return 0;
        if (actor.IsLocalPlayer && avatar.GetLatestAvatartProperty() is { } look)
        {
            var before = new CEventEventParamArgs([new AvatarProperty(look), modelId, equipPos]);
            ClientEventMgr.Fire(ClientEvent.CE_EQUIP_FASHION_CHANGED, before);
        }

        var kind = new VocationGenderPair(actor.VocationID, actor.SexType);
        switch (equipPos)
        {
            case WeaponPos: avatar.ChangeEquipPart(DBAvatarPart.BODY_PART.WEAPON, modelId, kind); break;
            case BodyPos: avatar.ChangeEquipPart(DBAvatarPart.BODY_PART.BODY, modelId, kind); break;
            case WingPos: avatar.ChangeFashionPart(DBAvatarPart.BODY_PART.WING, modelId, kind); break;
            case ElfinPos: avatar.ChangeEquipPart(DBAvatarPart.BODY_PART.ELFIN, modelId, kind); break;
            default: return 0;
        }
        return modelId;
    }
}
