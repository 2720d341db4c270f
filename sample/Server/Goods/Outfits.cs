using Net;
using static zr.ErrorCode;

namespace Kiln.Sample.Server;

/// <summary>Puts equipment on and takes it off.</summary>
[Service]
public sealed class Outfits(Equipment equipment, Strength strength, Wardrobe wardrobe, TableFile file)
{
    /// <summary>The "origin" of changes that bring nothing new.</summary>
    private const uint ByWearing = 3;

    private readonly Dictionary<uint, (uint Vocation, uint Level)> _needs =
        file.ById("data_goods", "id", row => (row.Id("vocation"), row.Id("need_lv")));
    private readonly Dictionary<uint, uint[]> _looks = file.ById("rule_equip_look", "id", row => row.Ids("parts"));

    /// <summary>Returns an error code, or 0.</summary>
    public ushort Move(Player player, C2SEquipMove request)
    {
        if (Bag.Of(player, request.origin).Find(cell => cell.oid == request.oid) is not { } piece)
            return ERR_GOODS_NOT_EXIST;
        return (request.origin, request.target) switch
        {
            (Bag.Type, Equipment.Worn) => PutOn(player, piece, request.index),
            (Equipment.Worn, Bag.Type) => TakeOff(player, piece),
            _ => ERR_BAD_REQUEST,
        };
    }

    private ushort PutOn(Player player, PkgGoodsInfo piece, uint place)
    {
        if (place == 0 || place != equipment.PlaceOf(piece.gid))
            return ERR_BAD_REQUEST;
        var (vocation, level) = _needs[piece.gid];
        if (vocation != 0 && vocation != player.Vocation)
            return ERR_USE_JOB_LIMIT;
        if (level > player.Level)
            return ERR_USE_LV_LIMIT;

        // The two pieces change places, so it works even with a full bag.
        if (Bag.Of(player, Equipment.Worn).Find(worn => equipment.PlaceOf(worn.gid) == place) is { } old)
            Shift(player, old, Bag.Type);
        Shift(player, piece, Equipment.Worn);
        strength.Refresh(player);
        player.BriefChanged();
        return 0;
    }

    private ushort TakeOff(Player player, PkgGoodsInfo piece)
    {
        if (Bag.Of(player).Count >= Bag.SizeOf(player))
            return ERR_BAG_FULL;
        Shift(player, piece, Bag.Type);
        strength.Refresh(player);
        player.BriefChanged();
        return 0;
    }

    private void Shift(Player player, PkgGoodsInfo piece, uint bag)
    {
        var gone = new S2CGoodsDel { type = piece.type, origin = ByWearing, oids = { piece.oid } };
        piece.type = bag;
        player.SaveState<S2CGoodsList>();
        player.Send(gone);
        player.Send(new S2CGoodsList { type = bag, origin = gone.origin, goods = { piece } });
        if (!_looks.TryGetValue(piece.gid, out var parts))
            return;
        if (bag == Equipment.Worn)
            wardrobe.Wear(player, parts);
        else
            wardrobe.TakeOff(player, parts);
    }
}
