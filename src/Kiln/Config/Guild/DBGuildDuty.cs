/*
 * Reads guild duties by id and packs their rights into one number. Read turns each column of
 * _rights that is set into the bit of its position, and HasLimit tests that number against a
 * GuildDutyLimit constant, so the constants and the order of _rights must stay in step.
 */
using Hearth;

namespace zr;

/// <summary>Guild duties and their rights.</summary>
[ScriptVisible]
public class DBGuildDuty(string fileName, string tableName)
    : KeyedTableResource<uint, DBGuildDuty.DBGuildDutyItem>(fileName, tableName, "id")
{
    public const uint GuildDutyLimit_EnterCheck = 1;
    public const uint GuildDutyLimit_DutyAppoint = 2;
    public const uint GuildDutyLimit_AlterNotice = 4;
    public const uint GuildDutyLimit_CleanWare = 8;
    public const uint GuildDutyLimit_MemberDismiss = 16;
    public const uint GuildDutyLimit_Boss = 32;
    public const uint GuildDutyLimit_ApplySetting = 64;

    /// <summary>Columns of the rights, lowest bit first.</summary>
    private static readonly string[] _rights =
        ["enter_check", "duty_appoint", "alter_notice", "clean_ware", "member_dismiss", "open_boss", "apply_setting"];

    /// <summary>A duty with its rights.</summary>
    [ScriptVisible]
    public class DBGuildDutyItem
    {
        public uint Id;

        /// <summary>How many members may hold the duty.</summary>
        public uint num;

        /// <summary>Rights of the duty, as bits.</summary>
        public uint LimitTypeArray;

        public string Name = "";

        /// <summary>
        /// True if at least one bit of the mask is set, so a mask of several rights does not ask
        /// for all of them; 0 gives false.
        /// </summary>
        public bool HasLimit(uint guild_duty_limit) => (LimitTypeArray & guild_duty_limit) != 0;
    }

    public DBGuildDutyItem? GetOneItem(uint id) => Find(id);

    protected override DBGuildDutyItem Read(TableCursor row)
    {
        var duty = new DBGuildDutyItem { Id = row.Uint("id"), num = row.Uint("num"), Name = row.Text("name") };
        // Position 1 gives 2 and position 5 gives 32, so a duty with only duty_appoint and
        // open_boss gets 34.
        for (var bit = 0; bit < _rights.Length; bit++)
        {
            if (row.Flag(_rights[bit]))
                duty.LimitTypeArray |= 1u << bit;
        }
        return duty;
    }
}
