/*
 * Finds a pet's attributes and costs at one quality by the pair of pet id and quality, matched
 * against the id and qual columns.
 */
namespace zr;

/// <summary>Attributes and costs of pets at each quality.</summary>
public class DBPetQual(string fileName, string tableName)
    : KeyedTableResource<(uint Pet, uint Quality), DBPetQual.DBPetQualItem>(fileName, tableName, "id", "qual")
{
    /// <summary>A pet at one quality.</summary>
    public class DBPetQualItem
    {
        public uint Id;
        public uint Qual;
        public uint Exp;
        public uint GetExp;
        public List<DBTextResource.DBAttrItem> OwnerAttr = [];
        public List<DBTextResource.DBGoodsItem> CostArray = [];
    }

    public DBPetQualItem? GetOneInfo(uint pet_id, uint qual) => Find((pet_id, qual));

    /// <summary>
    /// The limit comes from the pet's own row in DBPet, not from the rows here, and is 0 if that
    /// table or the pet is missing.
    /// </summary>
    public uint GetMaxQual(uint pet_id) => DBManager.Instance.GetDB<DBPet>()?.GetOnePetInfo(pet_id)?.MaxQual ?? 0;

    protected override DBPetQualItem Read(TableCursor row) => new()
    {
        Id = row.Uint("id"),
        Qual = row.Uint("qual"),
        Exp = row.Uint("exp"),
        GetExp = row.Uint("get_exp"),
        OwnerAttr = row.Attributes("attr"),
        CostArray = row.GoodsItems("cost"),
    };
}
