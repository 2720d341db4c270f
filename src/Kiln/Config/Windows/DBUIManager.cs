/*
 * Reads window settings one row at a time, when a window is first asked for, instead of loading
 * the table in advance. GetData looks in mData and turns to GetUIInfo on a miss; that queries the
 * row, builds a UIInfo and stores it for the next call. Unload empties this cache, after which
 * windows are queried anew.
 */
namespace zr;

/// <summary>Window settings by name.</summary>
public class DBUIManager(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>Devices with more than this many megabytes keep closed windows longer.</summary>
    private const float MuchMemory = 1024;

    /// <summary>The settings of one window.</summary>
    public class UIInfo
    {
        public string name = "";
        public bool support_back;

        /// <summary>3D scene behind the window.</summary>
        public string add_ui_scene = "";

        public bool is_modal;
        public byte open_type;

        /// <summary>Decides the window's sorting layer.</summary>
        public byte ui_type;

        /// <summary>Whether the window stays loaded however long it is closed.</summary>
        public bool is_global;

        public string sub_panels = "";
        public string init_open_panels = "";
        public byte sub_canvas_lenght;
        public string lua_path = "";

        /// <summary>Seconds that the closed window is kept.</summary>
        public ushort destroy_delay_time;

        /// <summary>Fixed place within its layer; -1 for none.</summary>
        public short static_layer_index = -1;

        public byte reconnect_handle;
        public byte return_handle;
        public bool stay_when_switch_plane_instance;
        public byte close_wins_type_when_show;
        public bool ban_back_last_panel;
        public bool ban_sub_window_when_back;
        public bool reopen;
        public byte patch_id;
    }

    /// <summary>
    /// Holds only the windows that were asked for and found, so a missing name does not mean that
    /// the table lacks the window.
    /// </summary>
    public Dictionary<string, UIInfo> mData = [];

    public static DBUIManager? Instance => DBManager.Instance.GetDB<DBUIManager>();

    /// <summary>
    /// Only marks the table as loaded, without reading a row, because GetUIInfo fetches each row on
    /// demand.
    /// </summary>
    public override void Load() => IsLoaded = true;

    public override void Unload() => mData.Clear();

    /// <summary>Null for an unknown window; it is queried again each time.</summary>
    public UIInfo? GetData(string? name) =>
        name == null ? null : mData.TryGetValue(name, out var info) ? info : GetUIInfo(name);

    /// <summary>
    /// Queries even if the window is already cached, and replaces the cached entry with a new
    /// object; holders of the earlier UIInfo keep the old one. GetData avoids this by looking in
    /// the cache first.
    /// </summary>
    public UIInfo? GetUIInfo(string name)
    {
        using var row = Select("name = @1", name);
        // Without a cursor or a matching row nothing is stored and the result is null.
        return row != null && row.Read() ? mData[name] = ReadRow(row, name) : null;
    }

    /// <summary>
    /// The name comes from the caller, not from the row, so it equals the key in mData. An empty
    /// destroy_delay_time takes UsualDelay, which depends on the device's memory.
    /// </summary>
    private static UIInfo ReadRow(TableCursor row, string name) => new()
    {
        name = name,
        support_back = row.Flag("support_back"),
        add_ui_scene = row.Text("add_ui_scene"),
        is_modal = row.Flag("is_modal"),
        open_type = row.Byte("open_type"),
        ui_type = row.Byte("ui_type"),
        is_global = row.Flag("is_global"),
        sub_panels = row.Text("sub_panels"),
        init_open_panels = row.Text("init_open_panels"),
        sub_canvas_lenght = row.Byte("sub_canvas_lenght"),
        lua_path = row.Text("lua_path"),
        destroy_delay_time = row.Text("destroy_delay_time").Length == 0 ? UsualDelay : row.Ushort("destroy_delay_time", 10),
        static_layer_index = DBTextResource.ParseS_s(row.Text("static_layer_index"), -1),
        reconnect_handle = row.Byte("reconnect_handle"),
        return_handle = row.Byte("return_handle"),
        stay_when_switch_plane_instance = row.Flag("stay_when_switch_plane_instance"),
        close_wins_type_when_show = row.Byte("close_wins_type_when_show"),
        ban_back_last_panel = row.Flag("ban_back_last_panel"),
        ban_sub_window_when_back = row.Flag("ban_sub_window_when_back"),
        reopen = row.Flag("reopen"),
        patch_id = row.Byte("patch_id"),
    };

    /// <summary>
    /// Seconds for windows without a delay of their own: 20 above 1024 megabytes, otherwise 10, so
    /// a device with exactly 1024 gets 10.
    /// </summary>
    internal static ushort UsualDelay => (ushort)(Hearth.Application.Device.MemoryMegabytes > MuchMemory ? 20 : 10);
}
