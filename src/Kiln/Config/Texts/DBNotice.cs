/*
 * Turns table rows into announcements keyed by id and answers which channels show them. Read
 * builds a Notice from each row it is given, GetNoticeById looks one up through the base class,
 * and the notice then tests its own channel list and fills its template on request.
 */
using Hearth;

namespace zr;

/// <summary>Server announcements: texts whose placeholders are filled with parameters.</summary>
[ScriptVisible]
public partial class DBNotice(string fileName, string tableName)
    : KeyedTableResource<uint, DBNotice.Notice>(fileName, tableName, "id")
{
    /// <summary>An announcement, and where it appears.</summary>
    [ScriptVisible]
    public class Notice
    {
        public uint Id;
        public string Template = "";
        public string RichTemplate = "";
        public uint Limited;
        public uint Interval;
        public uint MinLv;
        public uint MaxLv;

        /// <summary>Numbers of the channels in which it appears.</summary>
        public List<uint> ShowChannels = [];

        /// <summary>
        /// This property and those below each test one fixed channel number, from 1 to 11. A row
        /// with the channels 1 and 8 is true here and for PlayInRollingNotice; an empty list makes
        /// them all false.
        /// </summary>
        public bool PlayInWorldChannel => ShowChannels.Contains(1);

        public bool PlayInGuildChannel => ShowChannels.Contains(2);

        public bool PlayInTeamChannel => ShowChannels.Contains(3);

        public bool PlayInCurChannel => ShowChannels.Contains(4);

        public bool PlayInSystemChannel => ShowChannels.Contains(5);

        public bool PlayInPrivateChannel => ShowChannels.Contains(6);

        public bool PlayInBottomMsg => ShowChannels.Contains(7);

        public bool PlayInRollingNotice => ShowChannels.Contains(8);

        public bool PlayInDanmaku => ShowChannels.Contains(9);

        public bool PlayInSpanChannel => ShowChannels.Contains(10);

        public bool PlayInTrumpet => ShowChannels.Contains(11);

        /// <summary>
        /// The result is a new text and Template stays as it was, so one notice can be filled
        /// repeatedly with different parameters.
        /// </summary>
        public string GetContent(string[] param_list) => FillTemplateByContentList(Template, param_list);
    }

    public Notice? GetNoticeById(uint noticeId) => Find(noticeId);

    protected override Notice Read(TableCursor row) => new()
    {
        Id = row.Uint("id"),
        Template = row.Text("content"),
        MinLv = row.Uint("min_lv"),
        MaxLv = row.Uint("max_lv"),
        ShowChannels = row.Uints("channel"),
    };
}
