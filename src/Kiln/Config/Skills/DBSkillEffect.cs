using zr;

/// <summary>Values of the effects of skills and buffs.</summary>
public class DBSkillEffect(string fileName, string tableName)
    : KeyedTableResource<uint, DBSkillEffect.SkillEffectInfo>(fileName, tableName, "id")
{
    /// <summary>What an effect works on.</summary>
    public enum SkillEffectType
    {
        ET_NONE = 0,
        ET_STATUS = 1,
        ET_OTHERS = 2,
    }

    /// <summary>A second parameter that depends on a rune.</summary>
    public class SkillEffectInfoPotentialParam
    {
        public uint trigram_rune_id;
        public uint value;
    }

    /// <summary>An effect; the meaning of its numbers depends on its type.</summary>
    public class SkillEffectInfo
    {
        public uint id;
        public string type = "";
        public string attr = "";
        public float delay;
        public float p1;
        public float p2;

        /// <summary>Set instead of p2 if the cell holds a pair.</summary>
        public SkillEffectInfoPotentialParam? p2_potentialParam;

        public float p3;
        public float p4;
    }

    public static DBSkillEffect? GetInstance() => DBManager.Instance.GetDB<DBSkillEffect>();

    public SkillEffectInfo? GetSkillEffectInfo(uint id) => Find(id);

    protected override SkillEffectInfo Read(TableCursor row)
    {
        var effect = new SkillEffectInfo
        {
            id = row.Uint("id"),
            type = row.Text("type"),
            attr = row.Text("attr"),
            delay = row.Float("delay"),
            p1 = row.Float("p1"),
            p3 = row.Float("p3"),
            p4 = row.Float("p4"),
        };
        if (!DBTextResource.TryParseF(row.Text("p2"), out effect.p2) && row.Uints("p2") is [var rune, var value, ..])
            effect.p2_potentialParam = new SkillEffectInfoPotentialParam { trigram_rune_id = rune, value = value };
        return effect;
    }
}
