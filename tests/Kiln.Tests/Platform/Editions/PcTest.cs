/*
 * Prepares the computer edition for the tests derived from it. The constructor points the settings
 * at a local web server and a channel file in the test's folder; a test then sets replies with
 * Answer, starts the edition with Begin if it needs the whole game, and steps until a log line or
 * request shows up.
 */
using System.Text;
using Corvid;
using Hearth;
using Kiln.Protocol;
using Kiln.Tests.Foundation;
using zr;

namespace Kiln.Tests.Platform;

/// <summary>Gives tests the edition for computers, with a web server in place of the publisher's services.</summary>
public abstract class PcTest : GameTest
{
    protected const string AppKey = "channel-key";

    protected PcTest()
    {
        KilnSettings.Current.Platform.Edition = Edition.PCRelease;
        (Pc.ChannelFile, Pc.ChannelMember) = (Path.Join(Folder, "channel.json"), "here");
        (Pc.Reporting.Address, Pc.Reporting.TestAddress) = (Web.Address + "live", Web.Address + "test");
        (Pc.Hall.Key, Pc.Hall.CheckConstant, Pc.Hall.PatienceMilliseconds) = ("ABCDEFGHIJKLMNOPQRST", 0x1234, 30_000);
        // "here" is the member that ChannelMember names, so the edition reads its channel from
        // this entry.
        File.WriteAllText(Pc.ChannelFile,
            $$"""{ "here": { "Host": "{{Web.Address}}", "AppKey": "{{AppKey}}", "AppId": "123", "Gcid": 7, "SubChannel": "", "ExtChannel": "x" } }""");
        Log.Written += Remember;
    }

    protected static PcSettings Pc => KilnSettings.Current.Pc;

    protected static IBridge Bridge => PQOSManager.getOSBridge();

    private protected WebServer Web { get; } = new();

    /// <summary>Log lines of every kind.</summary>
    protected List<string> Lines { get; } = [];

    /// <summary>
    /// Remember is detached first, or this object would go on collecting the lines of later tests.
    /// The web server goes last, so a request made while the game ends still finds it.
    /// </summary>
    public override void Dispose()
    {
        Log.Written -= Remember;
        base.Dispose();
        Web.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Starts the edition; without arguments it is a test build, which needs no hall or launcher.</summary>
    protected static void Begin(PCReleaseChannelType channel, params string[] arguments)
    {
        (Pc.Channel, Pc.IsTest) = (channel.ToString(), arguments.Length == 0);
        Application.Program.Arguments = ["program", .. arguments];
        PcEdition.Begin();
    }

    /// <summary>
    /// A later call for the same path replaces the reply, which lets a test change the service's
    /// mind midway.
    /// </summary>
    protected void Answer(string path, string reply) => Web.Contents[path] = Encoding.UTF8.GetBytes(reply);

    /// <summary>
    /// Debug.Update runs before each look, so that lines still waiting there are written and can be
    /// found.
    /// </summary>
    protected void StepUntilLogged(string part) => StepUntil(() =>
    {
        Debug.Update();
        return Lines.Exists(line => line.Contains(part));
    });

    private void Remember(string message, string stack, LogKind kind, bool fromMainThread) => Lines.Add(message);
}
