/*
 * Packs files into a script archive and reads them back, then feeds the reader damaged bytes.
 * Failures show up as null results and lines in Errors rather than as exceptions, so the tests
 * check both. Module names are turned into archive keys by a separate static method.
 */
namespace Kiln.Tests.Scripting;

/// <summary>Modules come out of their package unchanged, or not at all.</summary>
public sealed class ScriptArchiveTests : GameTest
{
    [Fact]
    public void An_archive_returns_the_bytes_that_were_packed()
    {
        var longName = new string('x', 255);
        var archive = new ResExtract(ResExtract.Pack(new Dictionary<string, byte[]>
        {
            ["Main.lua"] = [1, 2, 3],
            [""] = [],
            [longName] = [9],
        }));

        Assert.Equal([1, 2, 3], archive.GetFileBytes("Main.lua")!);
        // Repeated reads hand out the same array, so a caller that changes it changes what later
        // readers get.
        Assert.Same(archive.GetFileBytes("Main.lua"), archive.GetFileBytes("Main.lua"));
        // An empty file under an empty name is still found: the result is an empty array, not
        // null.
        Assert.Equal([], archive.GetFileBytes("")!);
        Assert.Equal([9], archive.GetFileBytes(longName)!);
        Assert.Null(archive.GetFileBytes("Other.lua"));
        archive.Destroy();
        Assert.False(archive.IsExistFile("Main.lua"));
        Assert.Equal(["GetFileBytes cannot find file: Other.lua", "HeadInfo is null"], Errors);
    }

    [Theory]
    [InlineData("")]
    [InlineData("00000000")]
    [InlineData("FFFFFF7F 00 01 61")]
    [InlineData("07000000 00 01 61 FFFFFFFF")]
    [InlineData("07000000 00 01 61 0B000000 FF000000")]
    [InlineData("07000000 00 01 61 0B000000 FFFFFFFF")]
    public void A_damaged_archive_gives_an_error_line_and_nothing_else(string hex)
    {
        var archive = new ResExtract(Convert.FromHexString(hex.Replace(" ", "")));
        // Damage may be reported on opening or on reading, so the test asks for some error line
        // but not for a particular one.
        Assert.Null(archive.GetFileBytes("a"));
        Assert.NotEmpty(Errors);
    }

    /// <summary>
    /// Dots and slashes both separate parts, and folders are dropped: "Odd." has an empty last part
    /// and becomes ".lua".
    /// </summary>
    [Theory]
    [InlineData("System.Main", "Main.lua")]
    [InlineData("System/Main", "Main.lua")]
    [InlineData("LuaDB.Item.Equip", "Equip.lua")]
    [InlineData("Test", "Test.lua")]
    [InlineData("Odd.", ".lua")]
    public void A_module_is_found_by_the_last_part_of_its_name(string module, string key) =>
        Assert.Equal(key, ResExtract.GetModuleKey(module));
}
