using Hearth;
using Sample.Tests.Packer;

namespace Sample.Tests.Scripts;

/// <summary>Lua files become the archives that the client reads.</summary>
public sealed class ScriptKindTests : PackTest
{
    [Fact]
    public void Modules_data_and_schema_go_into_two_archives()
    {
        Write("lua/System/Main.lua", "return 1");
        Write("lua/LuaDB/System/Main.lua", "return 2");
        Assert.True(Pack(), LogText);

        var scripts = Archive("lua_scripts");
        Assert.Equal("return 1"u8, scripts.GetFileBytes("Main.lua")!);
        Assert.Equal("return 2"u8, Archive("lua_db").GetFileBytes("Main.lua")!);
        Assert.True(scripts.IsExistFile("lmsg_proto.bytes"));
    }

    [Fact]
    public void Mistakes_are_reported_with_their_files()
    {
        Write("lua/Bag/Item.lua", "return {}");
        Write("lua/Shop/Item.lua", "return {}");
        Write("lua/Shop/Price.lua", "local price = 5\nprice = = 6");
        Assert.False(Pack());

        Assert.Contains("lua/Shop/Item.lua: another script is called Item.lua", LogText);
        Assert.Contains("lua/Shop/Price.lua:2: unexpected symbol near '='", LogText);
    }

    private ResExtract Archive(string name) => new(Open($"Assets/LuaPack/{name}.bytes").Load<TextAsset>(Bundle.MainMember)!.Bytes);
}
