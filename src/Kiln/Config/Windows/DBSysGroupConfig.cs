/*
 * Gathers systems under one button and derives the button's level, red spot and open state from
 * them at each read. AddSysConfig keeps the children sorted, which decides the first system and
 * with it the level by which groups compare.
 */
namespace zr;

/// <summary>Systems that share one button.</summary>
public class DBSysGroupConfig(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>A button with its systems.</summary>
    public class SysGroup(uint group_id, string btn_sprite, string btn_text, DBSysConfig.ESysBtnPos pos, string effect_name)
        : IComparable<SysGroup>
    {
        public uint GroupId { get; set; } = group_id;

        public string BtnSprite { get; set; } = btn_sprite;

        public string BtnText { get; set; } = btn_text;

        public DBSysConfig.ESysBtnPos Pos { get; set; } = pos;

        public string EffectName { get; set; } = effect_name;

        /// <summary>
        /// Null until the first AddSysConfig; the properties below then report no first system, no
        /// red spot and not opened.
        /// </summary>
        public List<DBSysConfig.SysConfig>? ChildSysConfigs { get; set; }

        public DBSysConfig.SysConfig? FirstSys => ChildSysConfigs?.FirstOrDefault();

        /// <summary>
        /// The level of the first child in button order, which need not be the lowest; a group
        /// without children gets the maximum and so sorts last.
        /// </summary>
        public uint Level => FirstSys?.Level ?? uint.MaxValue;

        /// <summary>
        /// One and the same child must be both opened and marked; a mark on a closed system does
        /// not count.
        /// </summary>
        public bool RedSpot => ChildSysConfigs?.Exists(system => system.RedSpot && system.IsOpened) == true;

        public bool IsOpened => ChildSysConfigs?.Exists(system => system.IsOpened) == true;

        public void AddSysConfig(DBSysConfig.SysConfig sys)
        {
            ChildSysConfigs ??= [];
            ChildSysConfigs.Add(sys);
            // Sorting after each addition keeps FirstSys, and so Level, in line with
            // SysConfig.CompareTo.
            ChildSysConfigs.Sort();
        }

        public int CompareTo(SysGroup? other) => other == null ? 1 : Level.CompareTo(other.Level);
    }

    private readonly List<SysGroup> _groups = [];

    public List<SysGroup> GetAllSysConfigGroup() => _groups;

    public override void Unload() => _groups.Clear();
}
