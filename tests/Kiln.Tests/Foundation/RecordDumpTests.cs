/*
 * Compares the whole text that GameDebug.ParseProtoPack makes of nested objects.
 */
namespace Kiln.Tests.Foundation;

/// <summary>Messages as texts for developers.</summary>
public sealed class RecordDumpTests
{
    [Fact]
    public void Records_are_dumped_field_by_field()
    {
        var dump = GameDebug.ParseProtoPack(new Outer { Inner = new Inner { b = [5, 6] } }).ReplaceLineEndings("\n");
        // Fields come before properties, a list shows its length and then its items by index, and
        // extensionObject is left out although it is set.
        Assert.Equal("Outer\n{\na : 3\nname : x\nInner : \nInner\n{\nb len=2 \n[0] : 5\n[1] : 6\n}\n}\n", dump);
        Assert.Equal("", GameDebug.ParseProtoPack(null));
        // The login token is masked, so its bytes do not get into logs.
        Assert.Contains("token : ***", GameDebug.ParseProtoPack(new global::Net.C2SMwarLogin { token = [1, 2] }));
    }

    private sealed class Outer
    {
        public int a = 3;
        public string name = "x";
        public object? extensionObject = new();
        public Inner? Inner { get; set; }
    }

    private sealed class Inner
    {
        public List<uint> b = [];
    }
}
