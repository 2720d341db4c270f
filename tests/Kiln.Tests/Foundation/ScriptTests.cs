/*
 * Runs Lua scripts against the game's services and reads the results back through Lua globals. The
 * Lua environment knows the classes of the assembly that holds ClientEventMgr. A script leaves its
 * results in globals, the test moves frames on where a service needs time, and Get fetches the
 * values for the assertions.
 */
using Hearth;
using Utils;

namespace Kiln.Tests.Foundation;

/// <summary>The foundation's services as scripts use them.</summary>
public sealed class ScriptTests : GameTest
{
    private readonly LuaEnv _lua = new(new ScriptClasses().AddAssembly(typeof(ClientEventMgr).Assembly));

    public override void Dispose()
    {
        // The Lua environment goes first, while what the base class set up still exists.
        _lua.Dispose();
        base.Dispose();
    }

    [Fact]
    public void Events_timers_preferences_and_states_work_from_scripts()
    {
        // Unsubscribing passes the same local function as subscribing, so 'b' must go unheard. The
        // variables to be checked are left global on purpose, since locals would be out of reach
        // for Get.
        _lua.DoString(
            """
            heard, remaining = '', -1
            local bus = ClientEventMgr.GetInstance()
            local function onBag(args) heard = heard .. args.arg end
            bus:SubscribeClientEvent(zr.ClientEvent.CE_BAG_UPDATE, onBag)
            bus:FireEvent(zr.ClientEvent.CE_BAG_UPDATE, CEventBaseArgs('a'))
            bus:UnsubscribeClientEvent(zr.ClientEvent.CE_BAG_UPDATE, onBag)
            bus:FireEvent(zr.ClientEvent.CE_BAG_UPDATE, CEventBaseArgs('b'))

            timer = Utils.Timer(1000, false, 100, function(remain) remaining = remain end)

            local prefs = zr.UserPlayerPrefs.GetInstance()
            prefs:Init('scripts')
            prefs:SetInt('level', 3)
            level = prefs:GetInt('level', 0)

            local machine = zr.Machine()
            local root, play = zr.Machine.State(0, machine), zr.Machine.State(1, machine)
            play:SetEnterFunction(function(state) entered = state.Name end)
            root:AddTransition(3, play)
            machine:SetCurState(root)
            machine:React(3)
            """,
            "test");
        // One frame of 400 ms leaves 600 of the timer's 1000. The manager is updated by hand,
        // after the clock has moved.
        App.Step(0.4f);
        TimerManager.GetInstance().Update();

        Assert.Equal(("a", 600f, 3, "1"), (Get<string>("heard"), Get<float>("remaining"), Get<int>("level"), Get<string>("entered")));
    }

    [Fact]
    public void Scripts_post_fields_and_the_games_own_files()
    {
        using var server = new WebServer();
        HttpRequest.Instance = new SceneObject("Core").AddComponent<HttpRequest>();
        // Only a file below the game's resource path may be uploaded. The foreign file exists but
        // lies elsewhere, and the third name points to no file.
        var own = PQOSManager.getOSBridge().getGameResPath() + "voice.amr";
        File.WriteAllText(own, "own content");
        var foreign = Path.Combine(Folder, "foreign");
        File.WriteAllText(foreign, "foreign content");

        _lua.Global.Set("address", server.Address);
        _lua.Global.Set("own", own);
        _lua.Global.Set("foreign", foreign);
        _lua.DoString(
            """
            HttpRequest.Instance:POST(address, { id = 7 }, { voice = own, other = foreign, missing = own .. '?' },
                function(url, data, error, reply) answer = reply end)
            """,
            "test");
        StepUntil(() => Get<string>("answer") != null);

        var body = Assert.Single(server.Bodies);
        Assert.Contains("own content", body);
        // The number 7 arrives as text on a line of its own, as the value of a form field.
        Assert.Contains("\r\n7\r\n", body);
        Assert.DoesNotContain("foreign content", body);
        // Two of the three files are left out, and two errors are logged, yet the request is still
        // sent.
        Assert.Equal(2, Errors.Count);
    }

    private T? Get<T>(string name) => _lua.Global.Get<T>(name);
}
