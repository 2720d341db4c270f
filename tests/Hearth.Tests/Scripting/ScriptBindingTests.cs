/*
 * Runs short Lua snippets against C# objects and checks what comes back, or what changed on the C#
 * side. The constructor registers the classes of the test assembly and Vector3, publishes one Pot
 * as the global `pot`, and shortens two class names. The test framework builds a new instance for
 * each test, so Lua globals and the Pot start fresh, and Dispose closes the environment. Snippets
 * go through Run, whose chunk name "test" reappears in the logged messages that one test compares.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Hearth.Tests.Scripting;

/// <summary>What scripts can do with C# objects, and when these are released.</summary>
public sealed class ScriptBindingTests : IDisposable
{
    private readonly LuaEnv _lua = new(new ScriptClasses().AddAssembly(typeof(Pot).Assembly).Add(typeof(Vector3), "Hearth.Vector3"));
    private readonly Pot _pot = new("Maro");

    public ScriptBindingTests()
    {
        _lua.Global.Set("pot", _pot);
        _lua.DoString("Pot = Hearth.Tests.Scripting.Pot; Glaze = Hearth.Tests.Scripting.Glaze", "setup");
    }

    public void Dispose() => _lua.Dispose();

    /// <summary>
    /// An expression may give several values, so the expected ones form an array. Values passed out
    /// through parameters follow the return value: `Remove('Count')` gives only true, while an
    /// extra nil in the place of the out argument picks the other overload and adds the removed 7.
    /// `pot.Marks.Count` is the property, 1, though an entry of that name exists; `get_Item`
    /// reaches the entry.
    /// </summary>
    [Theory]
    [InlineData("pot.Label", "Maro")]
    [InlineData("pot.Volume", 3)]
    [InlineData("pot:Greet('Wenna')", "Maro greets Wenna!")]
    [InlineData("pot:Greet('Wenna', '?')", "Maro greets Wenna?")]
    [InlineData("pot:Sum(), pot:Sum(1, 2, 3)", 0, 6)]
    [InlineData("pot:Measure(5)", true, 4, 10)]
    [InlineData("pot:Measure(nil, 5)", true, 4, 10)]
    [InlineData("pot:Stack('tower', 3, 4)", "tower of 2", 7)]
    [InlineData("pot.Marks:Remove('Count')", true)]
    [InlineData("pot.Marks:Remove('Count', nil)", true, 7)]
    [InlineData("pot:Kind(Pot), pot:Describe(Pot)", "Pot", "Pot")]
    [InlineData("Pot.Rim, Pot.Add(1.5, 2), Pot.Half(5)", 12, 3.5, 2.5)]
    [InlineData("Pot.Which(1), Pot.Which(1.5), Pot.Which('1'), Pot.Which(true), Pot.Which(1, 2)", "int", "double", "text", "bool", "two")]
    [InlineData("Pot.Which(pot)", "pot")]
    [InlineData("Glaze.Ember, pot.Glaze == Glaze.Clear", 5, true)]
    [InlineData("Pot('Pim').Label, Hearth.Vector3(1, 2, 3).Y, Hearth.Vector3().Y", "Pim", 2, 0)]
    [InlineData("Hearth.Vector3(1, 2, 3) == Hearth.Vector3(1, 2, 3)", true)]
    [InlineData("#pot.Cracks, pot.Cracks[0], pot.Cracks.Count", 3, 1, 3)]
    [InlineData("pot.Marks.Count, pot.Marks:get_Item('Count'), pot.Marks.none", 1, 7, null)]
    [InlineData("Hearth.Tests.Scripting.Shelf()[3]", "pot 3")]
    [InlineData("(function(rack) rack[2] = pot return rack[2].Label, rack[5].Label, #rack end)(Hearth.Tests.Scripting.Rack())", "Maro", "new 5", 2)]
    [InlineData("pot.Missing, pot.Secret, pot.GetType", null, null, null)]
    public void Reads_and_calls_members(string expression, params object?[] expected) =>
        Assert.Equal(expected, Run("return " + expression));

    [Fact]
    public void Writes_members_and_elements()
    {
        Run("""
            pot.Label = 'Corra'
            pot.Volume = 7.0
            pot.Glaze = Glaze.Ember
            pot.Cracks[1] = 9
            pot.Marks.Rim = 2
            Pot.Made = 5
            """);

        // Reads the C# objects themselves, so a write that stayed on the Lua side would not pass.
        Assert.Equal(("Corra", 7, Glaze.Ember, 9, 2, 5),
            (_pot.Label, _pot.Volume, _pot.Glaze, _pot.Cracks[1], _pot.Marks["Rim"], Pot.Made));
    }

    /// <summary>
    /// The list holds three numbers with the sum 6 and is emptied in the first round. The sum is
    /// still 6 only because `pairs` took its elements before the loop body ran.
    /// </summary>
    [Fact]
    public void Loops_run_over_a_copy() => Assert.Equal([6, "Count7"], Run("""
        local sum, text = 0, ''
        for i, crack in pairs(pot.Cracks) do
          sum = sum + crack
          pot.Cracks:Clear()
        end
        for name, value in pairs(pot.Marks) do text = text .. name .. value end
        return sum, text
        """));

    /// <summary>
    /// A lookup in a Lua table ignores custom equality, so `found` proves that the object comes
    /// back as the very same Lua value, not just as an equal one.
    /// </summary>
    [Fact]
    public void An_object_is_one_value_however_it_comes() => Assert.Equal([true, true, "found"], Run("""
        pot.Lid = pot
        local known = { [pot] = 'found' }
        return pot.Lid == pot, pot:Same(pot) == pot, known[pot.Lid]
        """));

    [Fact]
    public void A_function_gives_the_same_delegate_so_that_it_can_be_removed()
    {
        Run("heat = 0; function onFired(value) heat = heat + value end; pot:add_Fired(onFired)");
        _pot.Fire(2);
        // Removal finds the handler only if the function converts to an equal delegate a second
        // time. Otherwise Fire(3) would still reach it and heat would be 5 instead of 2.
        Run("pot:remove_Fired(onFired)");
        _pot.Fire(3);

        Assert.Equal([2], Run("return heat"));
    }

    [Fact]
    public void Delegates_go_both_ways()
    {
        Run("function double(x) return 2 * x end; pot.Rule = double");

        Assert.Equal(8, _pot.Rule!(4));
        // Reading the property gives back the Lua function itself, not a wrapper around its
        // delegate.
        Assert.Equal([true], Run("return pot.Rule == double"));
        _pot.Rule = x => x + 1;
        Assert.Equal([5], Run("return pot.Rule(4)"));
    }

    [Fact]
    public void A_failure_in_CSharp_is_a_Lua_error() =>
        Assert.Equal([false, "c# exception:it broke"], Run("return pcall(function() pot:Break() end)"));

    /// <summary>
    /// With a dot, Lua passes the first argument, or nothing, where the object belongs. The error
    /// must name class and method instead of failing on a wrong argument.
    /// </summary>
    [Theory]
    [InlineData("pot.Greet('Wenna', 5)", "Pot.Greet")]
    [InlineData("pot.Break()", "Pot.Break")]
    public void A_dot_in_place_of_a_colon_is_named(string call, string method) =>
        Assert.Equal([false, $"c# exception:{method} needs an object before it, and a colon between them"], Run($"return pcall(function() {call} end)"));

    [Fact]
    public void A_member_that_a_class_lacks_is_told_once_with_the_line_that_asks()
    {
        var lines = new List<string>();
        void Note(string message, string stack, LogKind kind, bool fromMainThread) => lines.Add(message);
        Log.Written += Note;
        // Each part of the `or` chain gives nil, so the next is read too. Only `label` is logged,
        // and once despite two rounds; a missing dictionary key and a member that is null are no
        // mistakes.
        Run("for _ = 1, 2 do local none = pot.label or pot.Marks.none or pot.Lid end\nlocal none = Pot.rim");
        Log.Written -= Note;

        Assert.Equal(["test:1: Pot has no member label for scripts", "test:2: Pot has no member rim for scripts"], lines);
    }

    [Fact]
    public void Dropped_objects_are_let_go()
    {
        var dropped = DropOne();
        // Lua must collect first: until it does, its side may still hold the Pot, and the .NET
        // collection would find it in use.
        _lua.CollectGarbage();
        GC.Collect();
        Assert.False(dropped.TryGetTarget(out _));
    }

    /// <summary>
    /// Inlined, the local `pot` could live on in the caller's frame and keep the object from being
    /// collected.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference<Pot> DropOne()
    {
        var pot = new Pot("");
        _lua.Global.Set("dropped", pot);
        _lua.Global.Set("dropped", null);
        return new WeakReference<Pot>(pot);
    }

    private object?[] Run(string code) => _lua.DoString(code, "test");
}
