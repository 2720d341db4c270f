using Hearth;
using zr.Equip;

namespace zr;

/// <summary>The ids of a client model's parts, with a list for each group.</summary>
internal sealed record ModelParts(List<uint> Equipment, List<uint> Fashions, List<uint>? SuitEffects)
{
    public static ModelParts Of(AvatarProperty? look) =>
        new(look?.GetEquipModleIds() ?? [], look?.GetFashionModleIds() ?? [], look?.SuitEffectIds?.ToList());

    /// <summary>Scripts may have put an id into the wrong list; the part table decides.</summary>
    public static ModelParts Of(LuaTable? equipment, LuaTable? fashions, LuaTable? suitEffects)
    {
        var parts = new ModelParts([], [], suitEffects == null ? null : ActorHelper.ListOf<uint>(suitEffects));
        ActorHelper.GetModelFashionList(
            [.. ActorHelper.ListOf<uint>(equipment), .. ActorHelper.ListOf<uint>(fashions)], parts.Equipment, parts.Fashions);
        return parts;
    }

    public ModelParts Without(List<DBAvatarPart.BODY_PART>? hidden)
    {
        foreach (var part in hidden ?? [])
        {
            EquipHelper.DelEquipPart(Equipment, part);
            EquipHelper.DelEquipPart(Fashions, part);
        }
        return this;
    }
}
