using zr;

/// <summary>Kinds of damage effects.</summary>
public class DBDamageEffect(string fileName, string tableName)
    : WholeTableResource<uint, DBDamageEffect.DamageEffectInfo>(fileName, tableName, effect => effect.ID)
{
    /// <summary>The unit on which an effect appears.</summary>
    public enum EffectTarget
    {
        ET_DEST = 1,
        ET_SRC = 2,
    }

    /// <summary>A kind of damage effect.</summary>
    public class DamageEffectInfo
    {
        public uint ID;
        public EffectTarget Target;

        /// <summary>Whether a hit in several pieces shows the value once, as a whole.</summary>
        public bool IsCombineValue;
    }

    public static DBDamageEffect? Instance => DBManager.Instance.GetDB<DBDamageEffect>();

    public static DBDamageEffect? GetInstance() => Instance;

    public OrderedDictionary<uint, DamageEffectInfo> DamagetEffects => Records;

    public DamageEffectInfo? GetDamageEffectInfo(uint id) => Find(id);

    public bool IsCombineValue(uint id) => GetDamageEffectInfo(id)?.IsCombineValue == true;

    protected override DamageEffectInfo Read(TableCursor row) => new()
    {
        ID = row.Uint("type_idx"),
        Target = (EffectTarget)row.Uint("target"),
        IsCombineValue = row.Flag("combine_value"),
    };
}
