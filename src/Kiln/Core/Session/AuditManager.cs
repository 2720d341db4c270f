using Kiln;
using zpatch;

namespace zr;

/// <summary>The store-review mode: another update server, and some systems and widgets hidden.</summary>
public partial class AuditManager : Singleton<AuditManager>
{
    public bool Open;

    /// <summary>The mode is on, but resources may still be patched.</summary>
    public bool OpenButCanPatch;
    public string ServerUrl = "";
    public string AuditVersion = "0";
    public int official_id;
    public int audit_id;
    public string? game_mark;

    public readonly List<uint> widget_shield_list = [];
    public readonly List<uint> system_shield_list = [];

    private bool Hides => Open || OpenButCanPatch;

    public void AddShieldWId(uint id) => widget_shield_list.Add(id);

    public void AddShiledSId(uint id) => system_shield_list.Add(id);

    public bool ContainShieldWId(uint id) => Hides && widget_shield_list.Contains(id);

    public bool ContainShieldSId(uint id) => Hides && system_shield_list.Contains(id);

    /// <summary>Removes the hidden systems from those that the server opens.</summary>
    public void FilterSystemWhenAudit(List<uint> list)
    {
        if (Hides)
            list.RemoveAll(system_shield_list.Contains);
    }

    /// <summary>Always false: only the platform "ios" has a mode of its own.</summary>
    public bool AuditAndIOS() => false;

    public void TestData()
    {
    }

    /// <summary>Reads version and server from a review profile, and the server ids and the mark if it has them.</summary>
    public void ReadAuditInfo(string path)
    {
        if (!File.Exists(path) || JsonText.ParseObject(File.ReadAllText(path)) is not { } profile)
        {
            GameDebug.LogError("read audit info error");
            return;
        }

        AuditVersion = profile.Text("audit_version");
        ServerUrl = profile.Text("server_url");
        if (profile.ContainsKey("official_id"))
            official_id = profile.Int("official_id");
        if (profile.ContainsKey("audit_id"))
            audit_id = profile.Int("audit_id");
        if (profile.ContainsKey("game_mark"))
            game_mark = profile.Text("game_mark");
    }

    /// <summary>Sets the mode from the profile that comes with the tables; an empty or broken one switches it off.</summary>
    internal void ReadProfile(string text)
    {
        var profile = JsonText.ParseObject(text);
        if (profile == null && text.Length > 0)
            GameDebug.LogError("the store-review profile is no JSON object");

        Open = profile?.Int("open") == 1;
        ServerUrl = profile?.Text("server_url") ?? "";
        if (Open && ServerUrl.Length > 0)
            ZPatchManager.Instance.OverrideServerUrl(ServerUrl);
    }
}
