namespace zr;

/// <summary>Conversations: their lines and how they show.</summary>
public class DBDialog(string fileName, string tableName)
    : KeyedTableResource<uint, DBDialog.DialogInfo>(fileName, tableName, "id")
{
    /// <summary>How a conversation shows.</summary>
    public enum EDialogType : byte
    {
        IST_DialogBox = 1,
        IST_Bubble = 2,
    }

    /// <summary>One conversation.</summary>
    public class DialogInfo
    {
        public uint mId;
        public EDialogType mType;

        /// <summary>Its lines in order.</summary>
        public List<uint> mDialogs = [];

        /// <summary>When it goes on by itself.</summary>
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
