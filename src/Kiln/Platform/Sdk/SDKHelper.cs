using Hearth;

namespace zr;

/// <summary>Finds what the build of the current publisher shows differently; nothing, if the table has no row for its SDK.</summary>
[ScriptVisible]
public static class SDKHelper
{
    private const string LoginWindow = "UIQuickLoginWindow";

    /// <summary>Windows with a column of their own, in the order that <see cref="GetSDKWinList"/> returns.</summary>
    private static readonly string[] _windows =
    [
        "UIServerListWindow", "UICreateActorWindow", "UIChargeWindow", "UIMapWindow", "UIBagWindow", "UIPlayerPropertyWindow",
        "UIWelfareWindow", "UIOpenServerActWindow", "UIForecastWindow", "UINpcDialogWindow", "UIDialogWindow", "UISkillWindow",
        "UISettingMainWindow", "UIGoodsComposeWindow", "UISurfaceWindow", "UIPayWindow", "UIMainmapWindow",
    ];

    private static readonly Dictionary<string, AuditInfo> _switches = [];
    private static SDKConfig? _config;

    static SDKHelper() => Kiln.Singletons.Register(() =>
    {
        _config = null;
        _switches.Clear();
    });

    /// <summary>Null if there is no row; the next call then looks again.</summary>
    public static SDKConfig? GetSDKConfig()
    {
        if (_config != null)
            return _config;

        var name = GlobalConfig.Instance.SDKName;
        var row = DBManager.Instance.QuerySqliteTable<string>(GlobalConfig.DBFile, "data_sdk")
            .Find(row => row.TryGetValue("sdk_name_prefix", out var prefix) && name.StartsWith(prefix, StringComparison.Ordinal));
        return row == null ? null : _config = Read(row);
    }

    public static string? GetSDKName() => GetSDKConfig()?.SDKNamePrefix;

    public static List<uint>? GetRoleList() => GetSDKConfig()?.role_list;

    /// <summary>Fashion of previewed roles; 0 for none.</summary>
    public static uint GetFashion() => GetSDKConfig()?.fashion_id ?? 0;

    /// <summary>Whether roles are chosen in another scene.</summary>
    public static bool GetSwitchModel() => GetSDKConfig()?.switch_model_scene > 0;

    public static List<string?> GetSDKWinList() =>
        GetSDKConfig() is { } config ? [config.LoginTemplate, .. _windows.Select(window => TemplateOf(config, window))] : [];

    public static bool IsCopyBag() => false;

    /// <summary>The template of a window; it differs only in a store's review on the platform "ios".</summary>
    public static string GetTemplateName(string name, bool needReset)
    {
        if (GetSDKConfig() is not { is_copy_bag.Length: > 0 } config || !AuditManager.Instance.AuditAndIOS())
            return name;

        var own = name == LoginWindow ? config.LoginTemplate : _windows.Contains(name) ? TemplateOf(config, name) : null;
        return string.IsNullOrEmpty(own) ? name : own;
    }

    /// <param name="key">Name of a display switch.</param>
    /// <param name="value">"1_0" shows it only in a store's review, "0_1" only outside.</param>
    public static void SetAuditInfo(string key, string? value)
    {
        var flags = value?.Split('_') ?? [];
        _switches[key] = new AuditInfo
        {
            key = key,
            whenAuditOpen = flags.Length > 1 && flags[0] != "0",
            whenAuditClose = flags.Length > 1 && flags[1] != "0",
        };
    }

    public static bool GetAuditInfo(string key) => _switches.TryGetValue(key, out var item)
        && (AuditManager.Instance.Open ? item.whenAuditOpen : item.whenAuditClose);

    private static SDKConfig Read(Dictionary<string, string> row)
    {
        var config = new SDKConfig
        {
            SDKNamePrefix = Cell("sdk_name_prefix"),
            LogoName = Cell("logo_name"),
            VersionInfo = Cell("version_info"),
            LoginTemplate = Cell("login_template"),
            is_copy_bag = Cell("is_copy_bag"),
            copy_bag_id = DBTextResource.ParseUI(Cell("copy_bag_id")),
            role_list = ReadRoles(Cell("role_list")),
            fashion_id = DBTextResource.ParseUI(Cell("fashion_id")),
            switch_model_scene = DBTextResource.ParseUI(Cell("switch_model_scene")),
        };
        foreach (var window in _windows)
            typeof(SDKConfig).GetField(window)!.SetValue(config, Cell(window));

        SetAuditInfo("is_show_customer_service", Cell("is_show_customer_service"));
        SetAuditInfo("is_show_login_kv", Cell("is_show_login_kv"));
        return config;

        string? Cell(string column) => row.GetValueOrDefault(column);
    }

    /// <summary>Reads the field that is named after the window.</summary>
    private static string? TemplateOf(SDKConfig config, string window) => (string?)typeof(SDKConfig).GetField(window)!.GetValue(config);

    /// <summary>Reads a list such as "[101,102]".</summary>
    private static List<uint>? ReadRoles(string? text) => text?.Replace("[", "").Replace("]", "")
        .Split(',', StringSplitOptions.RemoveEmptyEntries).Select(DBTextResource.ParseUI).ToList();
}
