using System.Net;
using System.Net.Sockets;
using System.Text.RegularExpressions;
using Hearth;
using Kiln.Protocol;
using Net;
using Sample.Tests.Tables;
using zr;
using zr.protocol;

namespace Sample.Tests.Scripts;

/// <summary>The sample world's scripts, started as the game starts them.</summary>
/// <remarks>Any error line fails the test.</remarks>
public sealed partial class SampleScriptsTests : TableTest, NetClient.IListener
{
    public SampleScriptsTests()
    {
        KilnSettings.Current.Wire = new WireSettings { ScrambleKey = "87654321", MixingConstant = 0xABCDEF01 };
        CopySample();
        Assert.True(Pack(), LogText);
        Load();
        LuaScriptMgr.Instance.ReloadBytes(Archive("lua_scripts"), Archive("lua_db"));
        LuaScriptMgr.Instance.OnBundleLoaded();
    }

    [Fact]
    public void They_define_every_function_that_compiled_code_calls()
    {
        var sources = Directory.EnumerateFiles(Path.Join(Repository.Folder, "src", "Kiln"), "*.cs", SearchOption.AllDirectories);
        var names = sources.SelectMany(file => CalledFunctions().Matches(File.ReadAllText(file))).Select(match => match.Groups[1].Value).ToHashSet();

        Assert.Subset(names, new HashSet<string> { "Main_InitFSM", "InstanceHelper_ConvertWarType", "IsCanSDKPay" });
        Assert.All(names, name => Assert.True(LuaScriptMgr.Instance.GetLuaFunction(name) != null, name));
    }

    [Fact]
    public void They_answer_from_the_tables_and_the_bag()
    {
        Assert.Equal("a <color=#FF9A3D>hot</color> <c=none>pot</c>", HostLuaBridge.ReplaceCommonColor("a <c=ember>hot</c> <c=none>pot</c>", false));
        Assert.Equal("<color=#2F4F93>", GoodsHelper.GetGoodsColor_whiteBkg(GameConst.QUAL_COLOR_BLUE));
        Assert.Equal([18, 5], Run("return InstanceHelper_ConvertWarType('WAR_TYPE_WILD', '5')"));
        Assert.False(HostLuaBridge.BagIsFull(60, 1));
        Assert.True(HostLuaBridge.BagIsFull(61, 1));
    }

    [Theory]
    [InlineData("'TASK_STEP_TALK'", "Talk to {0}", "TASK_STEP_TALK has a place {0}")]
    [InlineData("'GOODS_CELLS', 5", "5 of {1} places taken", "GOODS_CELLS has a place {1}")]
    public void A_text_that_lacks_a_value_is_named(string values, string text, string error)
    {
        Assert.Equal([text], Run($"return require('System.Texts').Get({values})"));
        Assert.Contains(error, Assert.Single(Errors));
        Errors.Clear();
    }

    [Theory]
    [InlineData("Row('data_goods', 1001)")]
    [InlineData("All('data_goods')[1]")]
    public void A_column_that_a_table_lacks_is_named(string row) =>
        Assert.Equal([false, "test:1: data_goods has no column titel"],
            Run($"return pcall(function() return require('System.Tables').{row}.titel end)"));

    [Fact]
    public void The_shared_helpers_work() => Assert.Equal([3, false, true, true], Run("""
        local Pot = class()
        function Pot:Init(height) self.height = height end
        function Pot:Height() return self.height end
        local Jar = class(Pot)
        function Jar:Height() return Pot.Height(self) + 1 end

        local lamp = Hearth.SceneObject("lamp")
        local was_null = IsNull(lamp)
        Hearth.EngineObject.DestroyNow(lamp)
        return Jar.New(2):Height(), was_null, IsNull(lamp), IsNull(nil)
        """));

    [Fact]
    public void They_name_a_manager_that_would_not_run_and_a_field_that_a_message_lacks()
    {
        Run("package.loaded.Pot = true; package.loaded.Pan = { start = print, Reset = print }; require('System.Modules').Load { 'Pot', 'Pan' }");
        Assert.Equal(2, Errors.Count);
        Assert.Contains("Pot returns nothing", Errors[0]);
        Assert.Contains("Pan.start will not run; it must be Start", Errors[1]);
        Errors.Clear();

        var mistake = Assert.Throws<LuaException>(() => Run("require('System.Server').Send('C2SGrowUseSkin', { type = 1, skin = 2 })"));
        Assert.StartsWith("test:1: C2SGrowUseSkin has no field skin", mistake.Message);
    }

    [Fact]
    public void They_send_and_read_messages()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        NetClient.BaseClient.mListener = this;
        NetClient.BaseClient.Start("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port);
        using var socket = listener.AcceptSocket();
        var scrambler = new PQEncrypt(KilnSettings.Current.Wire);
        var answer = FrameWriter.ToClient(scrambler, int.MaxValue);
        PacketLink? link = null;
        link = new PacketLink(socket, FrameReader.FromClient(scrambler, 10_000), KilnSettings.Current.Wire, Answer, _ => { });
        link.Start();

        for (var i = 0; i < 10_000 && HostLuaBridge.GetGoodsNum(7, 1) == 0; i++)
        {
            NetClient.BaseClient.Update();
            Thread.Sleep(5);
        }

        Assert.Equal(4u, HostLuaBridge.GetGoodsNum(7, 1));
        NetClient.BaseClient.Stop();

        void Answer(ushort id, byte[] body)
        {
            var bag = S2CPackBase.DeserializePack<C2SGoodsList>(body).type;
            answer.Add(id,
                new S2CGoodsList { type = bag, goods = { new() { oid = ulong.MaxValue, gid = 7, num = 3 }, new() { oid = 2, gid = 7, num = 4 } } });
            answer.Add(NetMsg.MSG_GOODS_DEL, new S2CGoodsDel { type = bag, oids = { ulong.MaxValue } });
            link!.Send(answer.Take());
        }
    }

    void NetClient.IListener.OnNetConnect(int netType) => Run("require('Managers.ItemMgr').Request(1)");

    void NetClient.IListener.OnNetDisconnect(int netType, int e) { }

    void NetClient.IListener.OnNetDataReply(int netType, ushort protocol, byte[] data) => Game.Instance.ProcessServerData(protocol, data);

    [Fact]
    public void Frames_and_resets_leave_no_error_line_and_no_growing_memory()
    {
        LuaScriptMgr.Instance.Update();
        LuaScriptMgr.Instance.Reset(true);
        LuaScriptMgr.Instance.Lua!.CollectGarbage();
        var before = LuaScriptMgr.Instance.Lua.Memroy;
        for (var i = 0; i < 10_000; i++)
            LuaScriptMgr.Instance.Update();
        LuaScriptMgr.Instance.Reset(false);
        LuaScriptMgr.Instance.Lua.CollectGarbage();

        Assert.InRange(LuaScriptMgr.Instance.Lua.Memroy, 0, before + 16);
    }

    private static object?[] Run(string code) => LuaScriptMgr.Instance.DoString(code, "test");

    private byte[] Archive(string name) => Open($"Assets/LuaPack/{name}.bytes").Load<TextAsset>(Bundle.MainMember)!.Bytes;

    /// <summary>Finds the names of global functions: those that are looked up, and those that begin with a manager's name.</summary>
    [GeneratedRegex("(?:Ask<[^>]+>\\(|LuaFunction\\(|Global, )\"(\\w+)\"|\"(?<1>(?:\\w+(?:Mgr|Manager|Helper)|Main)_\\w+)\"")]
    private static partial Regex CalledFunctions();
}
