using Hearth;

namespace zr;

/// <summary>Looks, attributes and costs of pets at each step of growth.</summary>
[ScriptVisible]
public class DBPetStep(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>A pet at one step.</summary>
    [ScriptVisible]
    public class DBPetStepItem
    {
        public uint Id;
        public uint Step;
        public uint Exp;
        public uint Actor_id;
        public string Color = "";
        public string Skin_id = "";
        public List<DBTextResource.DBAttrItem> SelfAttr = [];
        public List<DBTextResource.DBAttrItem> OwnerAttr = [];
        public List<DBTextResource.DBGoodsItem> CostArray = [];
    }

    /// <summary>The steps of one pet queried so far; null for those without a row.</summary>
    [ScriptVisible]
    public class OneDBPetStep
    {
        public uint Id;
        public Dictionary<uint, DBPetStepItem?> OneDBPetStepArray = [];
    }

    public Dictionary<uint, OneDBPetStep> mInfos = [];

    /// <summary>Pets by the first kind of goods that their first step costs; null until needed.</summary>
    private Dictionary<uint, uint>? _petsByGoods;

    public override void Load() => IsLoaded = true;

    public override void Unload()
    {
        mInfos.Clear();
        _petsByGoods = null;
    }

    public DBPetStepItem? GetOneInfo(uint pet_id, uint step)
    {
        if (!mInfos.TryGetValue(pet_id, out var pet))
            mInfos.Add(pet_id, pet = new OneDBPetStep { Id = pet_id });
        if (pet.OneDBPetStepArray.TryGetValue(step, out var item))
            return item;

        using var row = Select("id = @1 AND step = @2", pet_id, step);
        return pet.OneDBPetStepArray[step] = row != null && row.Read() ? ReadRow(row) : null;
    }

    public uint GetMaxStep(uint pet_id) => DBManager.Instance.GetDB<DBPet>()?.GetOnePetInfo(pet_id)?.MaxStep ?? 0;

    /// <summary>The first pet whose first step names these goods first among its costs, or 0.</summary>
    public uint GetPetIdByCostGoodsId(uint goods_id)
    {
        _petsByGoods ??= FindPetsByGoods();
        return _petsByGoods.GetValueOrDefault(goods_id);
    }

    private Dictionary<uint, uint> FindPetsByGoods()
    {
        var pets = new Dictionary<uint, uint>();
        foreach (var pet in DBManager.Instance.GetDB<DBPet>()?.Infos.Values.ToList() ?? [])
        {
            if (GetOneInfo(pet.Id, 1) is { CostArray: [var goods, ..] } step)
                pets.TryAdd(goods.goods_id, step.Id);
        }
        return pets;
    }

    private static DBPetStepItem ReadRow(TableCursor row) => new()
    {
        Id = row.Uint("id"),
        Step = row.Uint("step"),
        Actor_id = row.Uint("actor_id"),
        Color = row.Text("color"),
        Skin_id = row.Text("skin_id"),
        SelfAttr = row.Attributes("self_attr"),
        OwnerAttr = row.Attributes("owner_attr"),
        CostArray = row.GoodsItems("cost"),
    };
}
