/*
 * Works directly on the script manager: starting it, loading modules, calling functions and
 * shutting it down. Give supplies the files, OnBundleLoaded runs the start sequence, and Run
 * executes Lua to prepare or inspect globals. The tests also fix how failures surface: calls from
 * C# return null or a default and mostly leave an error line, whereas code executed through Run
 * throws a LuaException.
 */
using Hearth;

namespace Kiln.Tests.Scripting;

/// <summary>Starting, requiring and calling modules, and what a failing one costs.</summary>
public sealed class ScriptManagerTests : ScriptTest
{
    [Fact]
    public void Start_runs_the_scripts_in_order()
    {
        Give(
            ("Global.lua", "log = 'global'; pb = require('protobuf.c')"),
            ("Main.lua", """
                log = log .. ' main'
                function InitProtobuf(schema) log = log .. ' schema' .. #schema end
                function Main() log = log .. ' start' end
                function Main_Update() log = log .. ' frame' end
                function Main_LoomHotfixInit(isCondition, class, arguments) return isCondition and 7 or #class end
                """),
            ("lmsg_proto.bytes", "message Pot {}"));
        // Before the start sequence no script has defined the function, so the answer is 0,
        // without an error line.
        Assert.Equal(0, Scripts.LoomHotfixInit(true, "Jump", ""));
        Scripts.OnBundleLoaded();
        Scripts.Update();

        // Global runs before Main, and the schema is handed over before Main is called. "schema14"
        // is the length of the text "message Pot {}".
        Assert.Equal(["global main schema14 start frame"], Run("return log"));
        // The script answers 7 for a condition and otherwise the length of the class name, which
        // is 4 for "Jump".
        Assert.Equal(
            (7, 4, 0), (Scripts.LoomHotfixInit(true, "Jump", ""), Scripts.LoomHotfixInit(false, "Jump", ""), Scripts.LoomHotfixFunc(1, "Check")));
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_failing_script_is_logged_with_file_and_line_and_stops_nothing_else()
    {
        Give(("Global.lua", "\nmissing.field = 1"), ("Main.lua", "function InitProtobuf() end function Main() started = true end"));
        Scripts.OnBundleLoaded();

        Assert.Equal([true], Run("return started"));
        Assert.Collection(Errors,
            error => Assert.Contains("Global.lua:2: attempt to index a nil value (global 'missing')", error),
            error => Assert.Contains("cannot find file: lmsg_proto.bytes", error),
            error => Assert.EndsWith("Load protobuf failed!!!", error));
    }

    [Fact]
    public void A_module_runs_once_until_it_is_dropped_and_holders_keep_their_tables()
    {
        // The Lua global counts how often the file has run, so each table's number tells which run
        // produced it.
        Give(("Counter.lua", "runs = (runs or 0) + 1; return { number = runs }"), ("Silent.lua", ""));
        var first = (LuaTable)Scripts.Require("Feature.Counter", false)!;
        var second = (LuaTable)Scripts.Require("Feature.Counter", false)!;
        Assert.Equal(first, second);

        // Both handles refer to the same Lua table, but disposing one leaves the other usable.
        first.Dispose();
        Scripts.RemoveRequire("Feature.Counter");
        using var third = (LuaTable)Scripts.Require("Feature.Counter", false)!;
        using var fourth = (LuaTable)Scripts.Require("Feature.Counter", true)!;
        // The second handle still reads 1. Dropping the module makes the third request run the
        // file again, and the true argument forces another run for the fourth.
        Assert.Equal((1, 2, 3), (second.Get<int>("number"), third.Get<int>("number"), fourth.Get<int>("number")));
        // A module that returns nothing and one that does not exist both give null.
        Assert.Null(Scripts.Require("Silent", false));
        Assert.Null(Scripts.Require("None", false));
    }

    [Fact]
    public void Scripts_can_require_modules_from_both_archives()
    {
        // Both archives hold a module with the same last name part. The LuaDB prefix decides which
        // one is read, and the folder "Bag" plays no role.
        Give(("Item.lua", "return 'script'"), ("LuaDB/Item.lua", "return 'data'"));

        Assert.Equal(["script", "data"], Run("return require('Bag.Item'), require('LuaDB.Bag.Item')"));
        Assert.True(Scripts.IsLuaScriptExist("LuaDB.Item"));
        Assert.Contains("module 'None' not found", Assert.Throws<LuaException>(() => Run("require('None')")).Message);
    }

    [Fact]
    public void Missing_functions_and_a_closed_state_return_nothing()
    {
        Assert.Null(Scripts.CallLuaFunction("None"));
        // With no Lua function behind it, the helper falls back to 0 and leaves an error line.
        Assert.Equal(0u, zr.HostLuaBridge.GetGoodsNum(5, 1));
        Scripts.Destroy();
        // Destroying a second time must do nothing.
        Scripts.Destroy();
        Assert.Null(Scripts.CallLuaFunction("Main"));
        // Looking up a function on a closed state is silent, so the four errors below contain no
        // line for it.
        Assert.Null(Scripts.GetLuaFunction("Main"));
        Assert.False(zr.VipHelper.GetIsFlyFree());

        Assert.Collection(Errors,
            error => Assert.Contains("Can not find lua function None in table ", error),
            error => Assert.Contains("Can not find lua function ItemMgr_GetGoodsNum in table ", error),
            error => Assert.EndsWith("Can not call lua function Main, lua env is null!!!", error),
            error => Assert.EndsWith("Can not call lua function VipManager_GetIsFlyFreewith return, lua env is null!!!", error));
    }

    [Fact]
    public void Helpers_turn_script_results_into_plain_values()
    {
        Run("""
            function ItemMgr_GetGoodsNum(type, bag) return type * bag end
            function ItemMgr_ReplaceCommonColor(text, white) return text .. tostring(white) end
            function ActivityHelper_GetActivityInfo(id, name) return ({ GetMaxTimes = 3, IsDone = true })[name] end
            """);

        Assert.Equal(10u, zr.HostLuaBridge.GetGoodsNum(5, 2));
        // The script would turn an empty text into "true". The empty result shows that empty texts
        // are returned without its addition.
        Assert.Equal(("", "claytrue"), (zr.HostLuaBridge.ReplaceCommonColor("", true), zr.HostLuaBridge.ReplaceCommonColor("clay", true)));
        // The Lua number 3 is converted to the requested uint, and the absent "Name" becomes null.
        Assert.Equal((3u, true, null),
            (zr.ActivityHelper.GetActivityInfo<uint>(22, "GetMaxTimes"), zr.ActivityHelper.GetActivityInfo<bool>(
                22, "IsDone"), zr.ActivityHelper.GetActivityInfo<string>(22, "Name")));
        Assert.Empty(Errors);
    }
}
