using Hearth;

namespace zr;

/// <summary>What one publisher's build shows differently; texts are null if the table lacks their column.</summary>
[ScriptVisible]
public class SDKConfig
{
    /// <summary>The row applies to every SDK whose name begins with this.</summary>
    public string? SDKNamePrefix;

    /// <summary>Sprite of the login window's logo.</summary>
    public string? LogoName;
    public string? VersionInfo;

    /// <summary>Templates that replace the windows' own.</summary>
    public string? LoginTemplate;
    public string? UIServerListWindow;
    public string? UICreateActorWindow;
    public string? UIChargeWindow;
    public string? UIMapWindow;
    public string? UIBagWindow;
    public string? UIPlayerPropertyWindow;
    public string? UIWelfareWindow;
    public string? UIOpenServerActWindow;
    public string? UIForecastWindow;
    public string? UINpcDialogWindow;
    public string? UISkillWindow;
    public string? UISettingMainWindow;
    public string? UIGoodsComposeWindow;
    public string? UIDialogWindow;
    public string? UISurfaceWindow;
    public string? UIPayWindow;
    public string? UIMainmapWindow;

    /// <summary>Not empty for a package made for a store's review.</summary>
    public string? is_copy_bag;
    public uint copy_bag_id;
    public List<uint>? role_list;
    public uint fashion_id;
    public uint switch_model_scene;
}
