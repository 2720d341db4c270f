/*
 * Runs login code against a local web server that stands in for the control server. A derived test
 * stores replies with Answer, starts a request, and calls StepUntil to move the application and
 * its timers on until the reply has been handled. Forms then shows what the client sent.
 */
using System.Text;
using Hearth;
using Kiln.Protocol;
using Kiln.Tests.Config;
using Kiln.Tests.Foundation;
using zr;

namespace Kiln.Tests.Login;

/// <summary>Gives tests a control server whose replies they write themselves.</summary>
public abstract class ControlServerTest : IDisposable
{
    private readonly WebServer _server = new();
    private readonly TableWorld _world;

    protected ControlServerTest(string tables = "")
    {
        // Code 12 has a text of its own, while a code such as 13 finds only the general row. Tests
        // tell the two apart by "twelve" and "refused".
        _world = new TableWorld("const_text(id TEXT, text TEXT)\nCS_ERROR_CODE|refused\nCS_ERROR_CODE_12|twelve\n\n" + tables);
        _world.Load<DBConstText>("const_text");
        KilnSettings.Current.ControlServer.Hosts["CHINA"] = _server.Address;
        KilnSettings.Current.ControlServer.SignKey = "feed";
        HttpRequest.Instance = new SceneObject("Core").AddComponent<HttpRequest>();
    }

    protected static GlobalConfig.LoginInfoStruct LoginInfo => GlobalConfig.Instance.LoginInfo;

    /// <summary>Fields of each form received. Some values are escaped twice, and the real server unescapes them again.</summary>
    protected List<Dictionary<string, string>> Forms => _server.Bodies.Where(body => body.Length > 0)
        .Select(body => body.Split("&").Select(pair => pair.Split("=")).ToDictionary(pair => pair[0], pair => UrlText.Unescape(pair[1])))
        .ToList();

    public virtual void Dispose()
    {
        _world.Dispose();
        _server.Dispose();
    }

    protected void Answer(string endpoint, string reply) => _server.Contents["/v1/" + endpoint] = Encoding.UTF8.GetBytes(reply);

    protected void StepUntil(Func<bool> done)
    {
        // Gives up after 4000 rounds of at least 5 ms, so a condition that is never met fails the
        // test after 20 seconds or more instead of hanging it.
        for (var i = 0; i < 4000 && !done(); i++)
        {
            Thread.Sleep(5);
            Application.Current.Step(0.01f);
            Utils.TimerManager.GetInstance().Update();
        }

        Assert.True(done());
    }
}
