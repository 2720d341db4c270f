using zr.Equip;
using static zr.DBAvatarPart;

namespace zr;

/// <summary>Requests for another look or template; if several come in one frame, only the last is loaded.</summary>
public partial class AvatarCtrl
{
    private const string NoLookToChange = "ChangeEquipPart: 获取换装属性失败!!!";

    /// <summary>Parts that the actor does not take from its equipment or fashion.</summary>
    public List<BODY_PART>? mNoShowParts;

    /// <summary>Requests a template as the model, replacing any pending look.</summary>
    public string? ModelTemplate
    {
        set => (_pendingLook, _pendingTemplate) = (null, value);
    }

    /// <param name="changeRiderFirst">On a mount, applies the request to the rider.</param>
    public void SetAvatarProperty(
        List<uint>? equipIds, List<uint>? fashionIds, List<uint>? suitEffectIds, VocationGenderPair pair, bool changeRiderFirst)
    {
        if (mOwner is null)
        {
            GameDebug.LogError("[SetAvatarProperty]Owner is null");
            return;
        }
        if (changeRiderFirst && RiderAvatar is { } rider)
        {
            rider.SetAvatarProperty(equipIds, fashionIds, suitEffectIds, pair, false);
            return;
        }

        // A rider may wear what his player may.
        var wearer = mOwner is ClientRider { RideParentActor: { } player } ? player : mOwner;
        var look = LookBuilder.Build(wearer, ShownOf(equipIds), ShownOf(fashionIds), suitEffectIds, pair);
        // While the actor has another shape, even one still to be loaded, the look waits for its end.
        if (IsShapeShift)
            _savedLook = look;
        else
            (_pendingLook, _pendingTemplate) = (look, null);
    }

    public void SetAvatarProperty(AvatarProperty? property, VocationGenderPair pair, bool changeRiderFirst) =>
        SetAvatarProperty(property?.GetEquipModleIds(), property?.GetFashionModleIds(), property?.SuitEffectIds, pair, changeRiderFirst);

    public void ChangeEquipPart(BODY_PART part, uint modelId, VocationGenderPair pair) =>
        ChangeShownLook(look => look.SetEquipPart(part, modelId), pair, NoLookToChange);

    public void ChangeEquipParts(Dictionary<BODY_PART, uint> parts, VocationGenderPair pair)
    {
        if (parts.Count > 0)
            ChangeShownLook(SetAll, pair, "ChangeEquipParts: 获取换装属性失败!!!");

        void SetAll(AvatarProperty look)
        {
            foreach (var (part, modelId) in parts)
                look.SetEquipPart(part, modelId);
        }
    }

    public void ChangeFashionPart(BODY_PART part, uint dressId, VocationGenderPair pair) =>
        ChangeShownLook(look => look.SetFashionPart(part, dressId), pair, "ChangeFahionWeapon: 获取换装属性失败!!!");

    /// <summary>Requests another look; takes missing lists of parts from the current one.</summary>
    public void ChangeFacade(List<uint>? equipIds, List<uint>? fashionIds, List<uint>? suitEffectIds, VocationGenderPair pair)
    {
        equipIds ??= GetAvatartProperty()?.GetEquipModleIds();
        fashionIds ??= GetAvatartProperty()?.GetFashionModleIds();
        if (equipIds is null || fashionIds is null)
            GameDebug.LogError(NoLookToChange);
        else
            SetAvatarProperty(equipIds, fashionIds, suitEffectIds, pair, true);
    }

    /// <summary>Copies another actor's look; has no effect if that actor has none.</summary>
    public void CloneAvatar(Actor actor, bool changeRiderFirst)
    {
        if (actor.mAvatarCtrl?.GetAvatartProperty() is { } look)
            SetAvatarProperty(look, look.Pair, changeRiderFirst);
    }

    private void ChangeShownLook(Action<AvatarProperty> change, VocationGenderPair pair, string failure)
    {
        if (GetAvatartProperty()?.Clone() is not { } look)
        {
            GameDebug.LogError(failure);
            return;
        }
        change(look);
        SetAvatarProperty(look, pair, true);
    }

    private List<uint> ShownOf(List<uint>? partIds)
    {
        List<uint> shown = [.. partIds ?? []];
        foreach (var part in mNoShowParts ?? [])
            EquipHelper.DelEquipPart(shown, part);
        return shown;
    }
}
