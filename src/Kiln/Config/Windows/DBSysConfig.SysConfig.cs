/*
 * Holds one system's row and answers from it when the system opens, whether its presentation is
 * over and where its button is sorted. The row constructor fills an object while DBSysConfig
 * loads; the constructor with an id alone leaves the rest to Init and the setters. CompareTo gives
 * the order that DBSysConfig and SysGroup sort by. Whether the system is open or its presentation
 * finished is not stored here but asked of other classes at each read, and the time rules are
 * parsed again from TimeLimitStr each time.
 */
using System.Text.RegularExpressions;
using Hearth;

namespace zr;

public partial class DBSysConfig
{
    /// <summary>A system: when it opens, and its button.</summary>
    [ScriptVisible]
    public partial class SysConfig : IComparable<SysConfig>, IComparable
    {
        public static byte NONE_ID = 0;

        /// <summary>Systems that open only after a presentation of their own.</summary>
        internal const uint MountSystem = 18;
        internal const uint GodWareSystem = 211;

        /// <summary>
        /// Sets only the id; the rest keeps its defaults, such as Level 0 and Pos NONE, until Init
        /// or a setter runs.
        /// </summary>
        public SysConfig(uint id) => Id = id;

        internal SysConfig(TableCursor row)
        {
            Id = row.Uint("sys_id");
            Level = row.Ushort("lv_open");
            TaskType = ReadEnum<ESysTaskType>(row, "task_limit");
            TaskId = row.Uint("task_args");
            Pos = ReadEnum<ESysBtnPos>(row, "position");
            SubPos = row.Uint("sub_pos");
            // An empty cell gives NOT_FIX without reaching the numeric read, whose second argument
            // is 1, the value of FIX.
            FixedPos = row.Text("fixed_pos").Length == 0 ? ESysBtnFixType.NOT_FIX : (ESysBtnFixType)row.Uint("fixed_pos", 1);
            ShowBg = row.Flag("show_bg");
            IsActivity = row.Flag("is_activity");
            MainMapSysBtnId = row.Uint("main_ui_btn_id");
            IsMul = row.Uint("is_mul");
            Desc = row.Text("desc");
            BtnSprite = row.Text("btn_spr");
            BtnText = row.Text("btn_text");
            SortOrder = row.Byte("sort_order");
            TransferLimit = row.Uint("transfer_limit");
            NotOpenTips = row.Text("not_open_tips");
            Title = row.Text("sys_title");
            InitNeedShow = row.Uint("is_need_show") != 0;
            NeedAnim = row.Uint("is_need_anim") != 0;
            TargetNode = row.Text("ani_target_node");
            NotRunMainTaskAfterOpenAni = row.Uint("not_run_main_task") != 0;
            PatchId = row.Int("patch_id");
            HideBtnWhenActNotOpen = row.Uint("hide_btn_when_act_not_open") != 0;
            // DBSysConfig.AddRow copies this id into the lookup behind GetRelationSysById while
            // loading, so a later change of the property does not reach that lookup.
            SysIdClosePresent = row.Uint("sys_id_close_present");
            TabOrder = row.Uint("tab_order");
            DropDown = row.Uints("drop_down");
            DropDownType = row.Uint("drop_down_type");
            UIBehavior = row.Texts("ui_behavior");
            TimeLimitStr = row.Text("time_limit");
            CustomCondition = row.Uint("custom_condition") != 0;
        }

        public uint Id { get; private set; }

        /// <summary>Player level at which the system opens.</summary>
        public ushort Level { get; private set; }

        public ESysTaskType TaskType { get; private set; }

        public uint TaskId { get; set; }

        public ESysBtnPos Pos { get; set; }

        public uint SubPos { get; set; }

        public ESysBtnFixType FixedPos { get; set; }

        public bool ShowBg { get; set; }

        public bool IsActivity { get; set; }

        /// <summary>Id of the button that the system uses.</summary>
        public uint MainMapSysBtnId { get; set; }

        public uint IsMul { get; set; }

        public string Desc { get; private set; } = "";

        public string BtnSprite { get; private set; } = "";

        public string BtnText { get; private set; } = "";

        public byte SortOrder { get; private set; }

        public bool RedSpot { get; set; }

        /// <summary>The class transfer whose presentation the player must have seen; 0 for none.</summary>
        public uint TransferLimit { get; set; }

        public string NotOpenTips { get; set; } = "";

        public string Title { get; set; } = "";

        /// <summary>Whether the button appears, locked, before the system opens, unless <see cref="HideBtnWhenActNotOpen"/> hides it.</summary>
        public bool InitNeedShow { get; set; }

        /// <summary>
        /// The cell's value may not survive loading: DBSysConfig.AddRow sets it back to false and
        /// logs an error if Pos is NONE and the id is not 434.
        /// </summary>
        public bool NeedAnim { get; set; }

        public string TargetNode { get; set; } = "";

        public bool NotRunMainTaskAfterOpenAni { get; set; }

        public int PatchId { get; set; }

        public bool HideBtnWhenActNotOpen { get; set; }

        /// <summary>System whose opening closes this one.</summary>
        public uint SysIdClosePresent { get; set; }

        public uint TabOrder { get; set; }

        public List<uint> DropDown { get; set; } = [];

        public uint DropDownType { get; set; }

        public List<string> UIBehavior { get; set; } = [];

        /// <summary>{open,day,{hour,minute,second}}, counted from the server's opening.</summary>
        public string TimeLimitStr { get; set; } = "";

        public bool CustomCondition { get; set; }

        public bool IsOpened => SysConfigManager.Instance.CheckSysHasOpened(Id);

        public bool IsWaitingSystem => Id is MountSystem or GodWareSystem || TransferLimit != 0;

        /// <summary>
        /// The two fixed ids are matched first, so a TransferLimit on them is not looked at here.
        /// For other ids a limit of 0 counts as finished.
        /// </summary>
        public bool IsWaitFinished => Id switch
        {
            MountSystem => LocalPlayerManager.Instance.IsFinishOpenMountAnim(),
            GodWareSystem => HostLuaBridge.GetHasFinishShowGodWare(),
            _ => TransferLimit == 0 || TransferHelper.HasFinishShowTransferSuc(TransferLimit),
        };

        /// <summary>When the system opens by time; <see cref="DateTime.MinValue"/> without a rule.</summary>
        public DateTime TimeLimit => ReadRules().LastOrDefault(rule => rule.Groups[1].Value == "open") is { } rule
            ? Game.Instance.ServerOpenDateTime.Date.AddDays(Number(rule, 2) - 1)
                .AddHours(Number(rule, 3)).AddMinutes(Number(rule, 4)).AddSeconds(Number(rule, 5))
            : DateTime.MinValue;

        /// <summary>Day on which the system opens, counted from the server's opening; 0 without a rule.</summary>
        public uint TimeLimitDay =>
            ReadRules() is [var rule, ..] && rule.Groups[1].Value == "open" ? (uint)Number(rule, 2) : 0;

        /// <summary>
        /// Replaces the values passed in and leaves the others, such as TimeLimitStr and
        /// InitNeedShow, as they were. Pos, FixedPos and SortOrder feed CompareTo, so a list sorted
        /// before this call does not reflect the new values until it is sorted again.
        /// </summary>
        public void Init(
            ushort lv, ESysTaskType task_type, uint task_id, ESysBtnPos pos, uint sub_pos, ESysBtnFixType fixed_pos, bool show_bg,
            bool is_activity, string desc, string btn_sprite, string btn_text, byte sort_order, uint transfer_limit,
            string not_open_tips, string sys_title, uint main_ui_id, uint is_mul)
        {
            Level = lv;
            TaskType = task_type;
            TaskId = task_id;
            Pos = pos;
            SubPos = sub_pos;
            FixedPos = fixed_pos;
            ShowBg = show_bg;
            IsActivity = is_activity;
            Desc = desc;
            BtnSprite = btn_sprite;
            BtnText = btn_text;
            SortOrder = sort_order;
            TransferLimit = transfer_limit;
            NotOpenTips = not_open_tips;
            Title = sys_title;
            MainMapSysBtnId = main_ui_id;
            IsMul = is_mul;
        }

        /// <summary>
        /// An object of another type becomes null here and so sorts after this one.
        /// </summary>
        public int CompareTo(object? obj) => CompareTo(obj as SysConfig);

        /// <summary>
        /// Systems without a button first, then the bottom left, then the rest. At the bottom left, fixed buttons come first and
        /// the sort order is ascending; elsewhere, fixed buttons come last and the sort order is descending.
        /// </summary>
        public int CompareTo(SysConfig? other)
        {
            if (other == null)
                return -1;

            // Reading only this system's Pos is enough: the direction matters only when both
            // places are equal, and SYS_LBBTN_POS is the only position with place 1.
            var direction = Pos == ESysBtnPos.SYS_LBBTN_POS ? 1 : -1;
            var order = Place.CompareTo(other.Place);
            if (order == 0)
                order = (other.FixedPos == ESysBtnFixType.FIX).CompareTo(FixedPos == ESysBtnFixType.FIX) * direction;
            // Sort orders 3 and 5 compare as negative: at the bottom left 3 comes first, while
            // elsewhere the sign is turned and 5 does.
            if (order == 0)
                order = SortOrder.CompareTo(other.SortOrder) * direction;
            // The ascending id settles ties, since List.Sort does not keep the order of equal
            // items.
            return order != 0 ? order : Id.CompareTo(other.Id);
        }

        /// <summary>
        /// Gives 0 for NONE, 1 for the bottom left and 2 for the three other positions, which
        /// therefore sort as one.
        /// </summary>
        private int Place => Math.Min((int)Pos, 2);

        /// <summary>
        /// Strips the spaces first because the pattern allows none, and stores the result, so
        /// reading TimeLimit or TimeLimitDay also changes TimeLimitStr. For example, "{open, 3,
        /// {10, 30, 0}}" yields the groups open, 3, 10, 30 and 0. TimeLimitDay is then 3, and
        /// TimeLimit is 10:30 two days after the server's opening date, as day 1 is that date
        /// itself.
        /// </summary>
        private MatchCollection ReadRules()
        {
            TimeLimitStr = TimeLimitStr.Replace(" ", "");
            return Rule().Matches(TimeLimitStr);
        }

        private static int Number(Match rule, int group) => DBTextResource.ParseI(rule.Groups[group].Value);

        /// <summary>
        /// An empty cell gives the enum's zero member, here SYS_TASK_TYPE_NONE or NONE; only a cell
        /// with text reaches StrictEnum.
        /// </summary>
        private static T ReadEnum<T>(TableCursor row, string column) where T : struct, Enum =>
            row.Text(column).Length == 0 ? default : row.StrictEnum<T>(column);

        [GeneratedRegex(@"\{(\w+),([0-9]+),\{([0-9]+),([0-9]+),([0-9]+)\}\}")]
        private static partial Regex Rule();
    }
}
