/*
 * Provides single conversation lines by id, each with its speaker, words and voice. Find in the
 * base class looks up the line, and Read builds it from the table row. ReadSpeaker handles the
 * speaker's kind separately, because that cell may be empty.
 */
using Hearth;

namespace zr;

/// <summary>Lines of conversations: who says what.</summary>
[ScriptVisible]
public class DBDialogContent(string fileName, string tableName)
    : KeyedTableResource<uint, DBDialogContent.DialogContentInfo>(fileName, tableName, "id")
{
    /// <summary>The kind of speaker.</summary>
    public enum EDialogObjectType : byte
    {
        DOT_Player = 1,
        DOT_Other = 2,
        DOT_NPC = 3,
        DOT_Monster = 4,
    }

    /// <summary>A line and its speaker.</summary>
    public class DialogContentInfo
    {
        public uint mId;
        /// <summary>
        /// Tells how to understand mObjectParam, which is an id whose meaning depends on the kind
        /// of speaker.
        /// </summary>
        public EDialogObjectType mObjectType;
        public string mName = "";

        /// <summary>Id of the person or monster.</summary>
        public uint mObjectParam;

        public string mWords = "";
        public string mVoice = "";

        /// <summary>Seconds that a bubble stays.</summary>
        public uint mLength;
    }

    public static DBDialogContent? Instance => DBManager.Instance.GetDB<DBDialogContent>();

    public DialogContentInfo? GetDialogContentInfo(uint id) => Find(id);

    protected override DialogContentInfo Read(TableCursor row) => new()
    {
        mId = row.Uint("id"),
        mObjectType = ReadSpeaker(row),
        mName = row.Text("name"),
        mObjectParam = row.Uint("object_param"),
        mWords = row.Text("words"),
        mVoice = row.Text("voice"),
        mLength = row.Uint("length"),
    };

    private static EDialogObjectType ReadSpeaker(TableCursor row)
    {
        // Only a filled cell goes to StrictEnum. An empty one is logged with the line's id and
        // counts as the player, so the line can still be used.
        if (row.Text("object").Length > 0)
            return row.StrictEnum<EDialogObjectType>("object");

        GameDebug.LogError($"Dialog content {row.Uint("id")} has a empty object param");
        return EDialogObjectType.DOT_Player;
    }
}
