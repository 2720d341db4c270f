/*
 * Checks the reports that the client posts and the name lists and device facts that go with them.
 * A test prepares replies with Answer, calls the log helper, and steps frames until the form or
 * the result shows up, because requests finish in later frames. The last test needs no server: it
 * writes an enciphered file and reads it back.
 */
using System.Text;
using Kiln.Protocol;
using Net;
using zr;

namespace Kiln.Tests.Login;

/// <summary>What the client reports to its servers about start-up, device and role.</summary>
public sealed class ReportTests : ControlServerTest
{
    private static ControlServerLogHelper Reports => ControlServerLogHelper.Instance;

    [Fact]
    public void Steps_are_reported_from_the_first_moment_on()
    {
        // Nobody has logged in yet, so account, vip and time go out as "0" and server_id is left
        // out.
        Reports.PostPlayerFollowRecord(PlayerFollowRecordSceneId.CopyResFail, "disk & all", false);
        StepUntil(() => Forms.Count > 0);
        var form = Forms[0];
        Assert.Equal(("0", "0", "0"), (form["account"], form["vip"], form["time"]));
        // Forms has already removed one layer of escaping. What remains, "%26" for the ampersand
        // and "+" for the space, shows that the value was escaped twice.
        Assert.Equal("disk+%26+all", form["msg"]);
        Assert.Equal("拷贝资源文件失败", Hearth.UrlText.Unescape(form["scene"]));
        Assert.DoesNotContain("server_id", form.Keys);
    }

    [Fact]
    public void The_role_is_reported_again_until_the_server_accepts_it()
    {
        // No server is chosen yet, so this call must send nothing: a form from it would lack the
        // server_id of 5 that the last line demands of all forms.
        Reports.PostRoleInfo();
        LoginInfo.ServerInfo = new ServerInfo { ServerId = 5 };
        Answer("roleInfo", """{"result":0}""");
        Reports.PostRoleInfo();
        StepUntil(() => Forms.Count == 1);
        Answer("roleInfo", """{"result":1}""");
        // Moves the application's clock on by 6 in three steps, so that the repeat comes due
        // without a real wait. Nothing here asks for the second form; the helper sends it by
        // itself after the result 0.
        for (var i = 0; i < 3; i++)
            Hearth.Application.Current.Step(2);
        StepUntil(() => Forms.Count == 2);
        Assert.All(Forms, form => Assert.Equal("5", form["server_id"]));
    }

    [Fact]
    public void A_device_keeps_the_new_mark_it_gets()
    {
        _ = GlobalSettings.Instance;
        Answer("deviceInit", """{"result":1,"args":{"device_mark":"new"}}""");
        bool? answer = null;
        Reports.PostDeviceInit(done => answer = done);
        StepUntil(() => answer != null);
        // The new mark has to reach the configuration as well as the stored preferences, from
        // which a later start can read it.
        Assert.Equal((true, "new", "new"), (answer, GlobalConfig.Instance.DeviceMark, UserPlayerPrefs.Instance.GetString("DeviceMark", "")));
    }

    [Fact]
    public void The_game_server_also_gets_what_scripts_know_about_the_device()
    {
        // The script returns JSON text. Its members join the built-in pairs, and the number 3
        // arrives as the text "3".
        LuaScriptMgr.Instance.DoString("""function GetExtendPhoneInfo() return '{"color":"ash","size":3}' end""", "test");
        List<PkgAccPhoneInfo> record = [new()];
        ControlServerLogHelper.CreatePkgAccPhoneInfos(record);
        var pairs = record.ToDictionary(pair => Encoding.UTF8.GetString(pair.key!), pair => Encoding.UTF8.GetString(pair.val!));
        Assert.Equal(("android", "ash", "3"), (pairs["platform"], pairs["color"], pairs["size"]));
        Assert.DoesNotContain("control_id", pairs.Keys);
    }

    [Fact]
    public void Names_of_servers_and_channels_are_looked_up()
    {
        // Id 7 comes twice and the last entry is empty. The first name wins, and the empty entry
        // does no harm.
        Answer("client/serverList", """{"result":1,"args":[{"server_id":7,"s_id":1,"name":"First"},{"server_id":7,"name":"Again"},{}]}""");
        // Channels are looked up by title, not by id. Both share the title "k", so the first one,
        // "Kiln", is found, and "K" finds nothing because case counts.
        Answer("channel/list", """{"result":1,"args":[{"id":1,"name":"Kiln","title":"k"},{"id":2,"name":"Other","title":"k"}]}""");
        Reports.GetServerList();
        Reports.GetChannelList(0);
        StepUntil(() => ChannelHelper.GetChannelName("k").Length > 0 && SpanServerManager.Instance.GetServerNameByControlServerId(7).Length > 0);
        Assert.Equal(("Kiln", "", "First"),
            (ChannelHelper.GetChannelName("k"), ChannelHelper.GetChannelName("K"), SpanServerManager.Instance.GetServerNameByControlServerId(7)));

        // A refused request empties the names that were known before.
        Answer("channel/list", """{"result":0}""");
        Reports.GetChannelList(0);
        StepUntil(() => ChannelHelper.GetChannelName("k").Length == 0);
    }

    [Fact]
    public void The_packaged_text_about_the_server_is_enciphered_and_checked()
    {
        KilnSettings.Current.ControlServer.InfoKey = "abcdefghijklmnopqrstuvwx";
        var path = Hearth.Application.Folders.Packaged + "/info.data";
        Directory.CreateDirectory(Hearth.Application.Folders.Packaged);
        new ControlServerInfo().WriteInfo("address");
        Assert.Equal("address", ControlServerInfo.Instance.GetConfig());

        var bytes = File.ReadAllBytes(path);
        // One changed byte is enough for the check to fail, and the reader then returns an empty
        // text instead of throwing.
        bytes[3] = 0x7f;
        File.WriteAllBytes(path, bytes);
        Assert.Equal("", new ControlServerInfo().GetConfig());
    }
}
