/*
 * Times calls between Lua and .NET in both directions, then checks that a script running in every
 * frame does not keep more and more memory. The call rates come first, while the script manager
 * holds only the small functions defined here. After that the script archive is loaded and a
 * client component is added, and the same number of frames is played twice. Only the growth
 * between the two memory counts is judged, so whatever the first run allocates once does not
 * matter.
 */
using System.Text;
using Hearth;

namespace Kiln.Bench;

/// <summary>Measures calls between scripts and compiled code, and the memory that thousands of frames with scripts leave in use.</summary>
internal sealed class ScriptsBench : BenchGroup
{
    private const int Calls = 1_000_000;
    private const int Frames = 18_000;

    /// <summary>What a busy manager does in a frame: looks at objects, moves one and receives an event.</summary>
    private const string Main = """
        local lamp = Hearth.SceneObject("lamp")
        local heard = 0
        ClientEventMgr.Instance:SubscribeClientEvent(zr.ClientEvent.CE_NORMAL_BAG_UPDATE, function() heard = heard + 1 end)

        function Main() end

        function Main_Update()
          local place = lamp.Transform.LocalPosition
          lamp.Transform.LocalPosition = Hearth.Vector3(place.X + 1, place.Y, heard % 7)
          lamp.Name = "lamp " .. heard
          ClientEventMgr.Instance:FireEvent(zr.ClientEvent.CE_NORMAL_BAG_UPDATE, nil)
        end
        """;

    public override void Run()
    {
        using var app = new Application();
        var scripts = LuaScriptMgr.Instance;
        MeasureCalls(scripts);

        // Main reaches the manager as a packed archive of UTF-8 files, with an empty Global.lua
        // beside it. The second archive is packed from no files.
        scripts.ReloadBytes(ResExtract.Pack(new Dictionary<string, byte[]>
        {
            ["Global.lua"] = [],
            ["Main.lua"] = Encoding.UTF8.GetBytes(Main),
        }), ResExtract.Pack([]));
        scripts.OnBundleLoaded();
        new SceneObject("Core").AddComponent<LuaClient>();
        // This count follows a full run of frames, so one-time allocations are already in it and
        // cancel out in the subtraction below.
        var before = KilobytesAfter(Frames, app);
        AtMost(16, KilobytesAfter(Frames, app) - before, "KB", $"more memory after another {Frames:N0} frames");
        Singletons.ResetAll();
    }

    private void MeasureCalls(LuaScriptMgr scripts)
    {
        // Calls is written into the Lua text, so the loop runs inside Lua. One Call from .NET thus
        // covers a million crossings the other way.
        scripts.DoString($"""
            local AddFlag = zr.FlagOperate.AddFlag
            function call_compiled() for i = 1, {Calls} do AddFlag(i, 1) end end
            function empty() end
            """, "bench");
        using var callCompiled = scripts.GetLuaFunction("call_compiled")!;
        var seconds = BestSeconds(5, () => callCompiled.Call());
        RateAtLeast(2_000_000, Calls / seconds, "calls/s", "from a script to a bound method with two numbers");

        using var empty = scripts.GetLuaFunction("empty")!;
        seconds = BestSeconds(5, () =>
        {
            for (var i = 0; i < Calls; i++)
                empty.Call();
        });
        RateAtLeast(2_000_000, Calls / seconds, "calls/s", "from compiled code to an empty Lua function");
    }

    private static double KilobytesAfter(int frames, Application app)
    {
        for (var i = 0; i < frames; i++)
            app.Step(0.033f);

        // Lua and .NET hold each other's objects, so each collection lets the other side free more.
        for (var i = 0; i < 3; i++)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
            LuaScriptMgr.Instance.Lua!.CollectGarbage();
        }

        // The .NET total is divided by 1024 to give kilobytes and the Lua figure is added
        // unscaled, so both parts must be in that unit.
        return GC.GetTotalMemory(forceFullCollection: true) / 1024.0 + LuaScriptMgr.Instance.Lua!.Memroy;
    }
}
