namespace zr;

/// <summary>Conversations: their lines and how they appear.</summary>
public class DBDialog(string fileName, string tableName)
    : KeyedTableResource<uint, DBDialog.DialogInfo>(fileName, tableName, "id")
{
    /// <summary>How a conversation appears.</summary>
    public enum EDialogType : byte
    {
        IST_DialogBox = 1,
        IST_Bubble = 2,
    }

    /// <summary>A conversation and its lines.</summary>
    public class DialogInfo
    {
        public uint mId;
        public EDialogType mType;

        /// <summary>Ids of the lines, in order.</summary>
        public List<uint> mDialogs = [];

        /// <summary>Seconds after which the conversation goes on by itself; 0 for never.</summary>
        public uint mAutoRunTime;
    }

    public DialogInfo? GetDialog(uint dialogId) => Find(dialogId);

    protected override DialogInfo Read(TableCursor row) => new()
    {
        mId = row.Uint("id"),
        mType = row.StrictEnum<EDialogType>("type"),
        mDialogs = row.Uints("dialogs"),
        mAutoRunTime = row.Uint(
            Const.PCReleaseChannel == PCReleaseChannelType.NotPCRelease ? "auto_tun_time" : "auto_tun_time_pc"),
    };
}
