using Hearth;

namespace zr;

/// <summary>The game's systems: when they open and where their buttons sit on the main display.</summary>
[ScriptVisible]
public partial class DBSysConfig(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>The only system without a button that may have an opening animation.</summary>
    private const uint SystemWithoutIcon = 434;

    /// <summary>What must happen to a task before a system opens.</summary>
    [ScriptVisible]
    public enum ESysTaskType : byte
    {
        SYS_TASK_TYPE_NONE = 0,
        SYS_TASK_TYPE_ACCEPT = 1,
        SYS_TASK_TYPE_FINISH = 2,
    }

    /// <summary>Where a button sits.</summary>
    [ScriptVisible]
    public enum ESysBtnPos : byte
    {
        NONE = 0,
        SYS_LBBTN_POS = 1,
        SYS_TRBTN_POS = 2,
        SYS_RIGHT_POS = 3,
        SYS_TL_POS = 4,
    }

    /// <summary>Whether a button keeps its place when the others are folded away.</summary>
    [ScriptVisible]
    public enum ESysBtnFixType : byte
    {
        NOT_FIX = 0,
        FIX = 1,
        FIX_WHEN_REDPOINT = 2,
    }

    private readonly List<SysConfig> _systems = [];
    private readonly Dictionary<uint, SysConfig> _byId = [];

    /// <summary>Systems to close when another one opens, by the id of the opening one.</summary>
    private readonly Dictionary<uint, List<uint>> _closedBy = [];

    public static DBSysConfig? Instance => DBManager.Instance.GetDB<DBSysConfig>();

    /// <summary>All systems in the order of their buttons.</summary>
    public List<SysConfig> GetAllSysConfig() => _systems;

    public SysConfig? GetConfigById(uint sys_id) => _byId.GetValueOrDefault(sys_id);

    public List<uint>? GetRelationSysById(uint sys_id) => _closedBy.GetValueOrDefault(sys_id);

    /// <summary>The system with this id, else the last one that uses the button with this id.</summary>
    public SysConfig? GetFirstMainId(uint mainId) =>
        _systems.Find(system => system.Id == mainId) ?? _systems.FindLast(system => system.MainMapSysBtnId == mainId);

    public bool IsShowLock(uint sys_id) => GetConfigById(sys_id)?.InitNeedShow == true;

    public override void Unload()
    {
        _systems.Clear();
        _byId.Clear();
        _closedBy.Clear();
    }

    protected override void AddRow(TableCursor row)
    {
        var system = new SysConfig(row);
        if (system is { NeedAnim: true, Pos: ESysBtnPos.NONE, Id: not SystemWithoutIcon })
        {
            system.NeedAnim = false;
            GameDebug.LogError($"sys:{system.Id} 在主ui上没有图标, 却配置了开启动画");
        }

        if (system.SysIdClosePresent != 0)
            AddRelation(system.SysIdClosePresent, system.Id);
        _systems.Add(system);
        _byId[system.Id] = system;
    }

    protected override void Finish() => _systems.Sort();

    private void AddRelation(uint opening, uint closing)
    {
        var closed = _closedBy.GetOrNew(opening);
        if (!closed.Contains(closing))
            closed.Add(closing);
    }
}
