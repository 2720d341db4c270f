using zr;

/// <summary>Kinds of damage effects.</summary>
public class DBDamageEffect(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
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

        /// <summary>Whether the values of one hit are added up.</summary>
        public bool IsCombineValue;
    }

    private readonly Dictionary<uint, DamageEffectInfo> _effects = [];

    public static DBDamageEffect? Instance => DBManager.Instance.GetDB<DBDamageEffect>();

    public static DBDamageEffect? GetInstance() => Instance;

    public Dictionary<uint, DamageEffectInfo> DamagetEffects => _effects;

    public DamageEffectInfo? GetDamageEffectInfo(uint id) => _effects.GetValueOrDefault(id);

    public bool IsCombineValue(uint id) => GetDamageEffectInfo(id)?.IsCombineValue == true;

    public override void ParseData(TableCursor? reader)
    {
        _effects.Clear();
        while (reader != null && reader.Read())
        {
            var effect = new DamageEffectInfo
            {
                ID = reader.Uint("type_idx"),
                Target = (EffectTarget)reader.Uint("target"),
                IsCombineValue = reader.Flag("combine_value"),
            };
            _effects.Add(effect.ID, effect);
        }
    }

    public override void Unload() => _effects.Clear();
}
