/*
 * Turns rows of the buff table into Buff.BuffInfo records, found by buff id through GetBuffInfo.
 * Read first fills the plain fields, then calls ReadEffect for the one-off effect and BindEffects
 * for the behaviour. BindEffects attaches begin and end handlers from BuffEffect, so a record
 * carries its own behaviour as delegates and not only data. Both helpers work on the record that
 * Read has already built: ReadEffect needs its id for the error message, and BindEffects needs its
 * shape_shift.
 */
using zr;

/// <summary>Buffs: what they do and how they look.</summary>
public class DBBuffSev(string fileName, string tableName)
    : KeyedTableResource<uint, Buff.BuffInfo>(fileName, tableName, "id")
{
    /// <summary>Seconds that a buff lasts unless the server says otherwise.</summary>
    private const float DefaultLifeTime = 3;

    private const int DefaultMaxCount = 5;

    /// <summary>Where an effect sits on its carrier.</summary>
    public enum BindPos
    {
        BP_Body = 0,
        BP_Head = 1,
        BP_Foot = 2,
    }

    /// <summary>A buff; times are in seconds.</summary>
    public class DBBuffInfo
    {
        public uint buff_id;
        public string name = "";
        public bool is_show_tip;
        public ushort max_add_num;

        /// <summary>Skill effects; the player is shown how much they speed him up.</summary>
        public List<uint> add_eff = [];

        public uint show_type;
        public string des = "";
        public BattleStatusType battle_effect_type;
        public int[]? attr_effect_type;
        public ushort buff_flags;
        public float delay_time;
        public float life_time;

        /// <summary>The actor that the carrier turns into; 0 for none.</summary>
        public uint shape_shift;

        public byte shift_state;
        /// <summary>
        /// Infinity stands for no period; Read leaves it as it is.
        /// </summary>
        public float period_time = float.PositiveInfinity;
        public string icon = "";
        public string effect_file = "";
        public ushort priority;
        public bool force_show;
        public bool other_hide;
        public BindPos bind_pos;
        public bool follow_target;
        public float scale = 1;
        public bool auto_scale;
        public bool hide_countDown;
        public int max_count = DefaultMaxCount;
        public uint fullScreenUIEffectId;
        public string BindBone = "";

        /// <summary>Effect that plays once where the carrier stands. With a time of 0 or less, it lasts as long as the buff.</summary>
        public string? buff_effect_path;

        /// <summary>
        /// In seconds; -1 when the cell names an effect but gives no time.
        /// </summary>
        public float buff_effect_time;
        public uint buff_quality;

        /// <summary>
        /// True as soon as one bit is shared, so a flag made of several bits matches even if only
        /// some of them are set.
        /// </summary>
        public bool HasFlag(Buff.BuffFlags flag) => (buff_flags & (ushort)flag) != 0;
    }

    public static DBBuffSev? Instance => DBManager.Instance.GetDB<DBBuffSev>();

    public Buff.BuffInfo? GetBuffInfo(uint uiID) => Find(uiID);

    /// <summary>
    /// Appends to the handlers already on the record instead of replacing them, so binding the same
    /// handler twice makes it run twice. A null handler adds nothing, which lets callers bind only
    /// the stages they need.
    /// </summary>
    public void Bind(
        Buff.BuffInfo info, Buff.BuffInfo.FunctionHandle? add_handle, Buff.BuffInfo.FunctionHandle? finish_handle,
        Buff.BuffInfo.FunctionHandle? period_handle)
    {
        info.mAddHandle += add_handle;
        info.mFinishedHandle += finish_handle;
        info.mPeriodHandle += period_handle;
    }

    protected override Buff.BuffInfo Read(TableCursor row)
    {
        // The delay column holds milliseconds, so 1500 becomes 1.5 seconds. The lifetime comes
        // from the constant and from no column. The three columns follow_target, scale and
        // max_count pass a default of their own to the row reader.
        var buff = new Buff.BuffInfo
        {
            buff_id = row.Uint("id"),
            name = row.Text("name"),
            is_show_tip = row.Flag("is_show_tip"),
            max_add_num = row.StrictUshort("max_layer"),
            add_eff = row.Uints("add_eff"),
            show_type = row.Uint("show_type"),
            des = row.Text("des"),
            buff_flags = (ushort)Buff.BuffFlags.AF_RECOVERY_AFTER_DIE,
            delay_time = row.Uint("delay_time") * 0.001f,
            life_time = DefaultLifeTime,
            shape_shift = row.Uint("transform"),
            shift_state = row.Byte("shift_state"),
            icon = row.Text("icon"),
            effect_file = row.Text("effect_file"),
            priority = row.Ushort("priority"),
            force_show = row.Ushort("force_show") == 1,
            other_hide = row.Ushort("other_hide") == 1,
            bind_pos = (BindPos)row.Uint("bind_pos"),
            follow_target = row.Flag("follow_target", 1),
            scale = row.Float("scale", 1),
            auto_scale = row.Ushort("auto_scale") == 1,
            hide_countDown = row.Ushort("hide_countDown") == 1,
            max_count = row.Int("max_count", DefaultMaxCount),
            fullScreenUIEffectId = row.Uint("full_screen_effect_id"),
            BindBone = row.Text("bind_bone"),
            buff_quality = row.Uint("quality"),
        };
        ReadEffect(row, buff);
        BindEffects(row, buff);
        return buff;
    }

    /// <summary>
    /// The cell holds a path and, optionally, a time. An empty list leaves the path null and the
    /// time 0; a path alone gets -1, which makes the effect last as long as the buff; with two
    /// parts the second is parsed as the time. A time that can't be parsed is only logged, and the
    /// buff is still loaded with its path.
    /// </summary>
    private static void ReadEffect(TableCursor row, DBBuffInfo buff)
    {
        var parts = row.Texts("effect_file_targetpos");
        if (parts.Count == 0)
            return;

        buff.buff_effect_path = parts[0];
        if (parts.Count == 1)
            buff.buff_effect_time = -1;
        else if (!DBTextResource.TryParseF(parts[1], out buff.buff_effect_time))
            GameDebug.LogError("Parse Buff effect error!! buff ID: " + buff.buff_id);
    }

    /// <summary>
    /// The two checks are independent: a buff with both a status and a shape gets both pairs of
    /// handlers, the battle state first. Neither has a period handler.
    /// </summary>
    private void BindEffects(TableCursor row, Buff.BuffInfo buff)
    {
        // A state of 0 means that the buff changes no battle state, so battle_effect_type keeps
        // its default and nothing is bound.
        if (Buff.GetBattleState(row.Text("status")) is not 0 and var state)
        {
            buff.battle_effect_type = (BattleStatusType)state;
            Bind(buff, BuffEffect.BattleStateChangeBegin, BuffEffect.BattleStateChangeEnd, null);
        }
        if (buff.shape_shift != 0)
            Bind(buff, BuffEffect.ShapeShiftBegin, BuffEffect.ShapeShiftEnd, null);
    }
}
