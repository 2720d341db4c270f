/*
 * Checks the limits of what a Lua script can reach. Every test gets a fresh LuaEnv that knows the
 * marked classes of this assembly, with an object as the global pot and its class as the global
 * Pot. Expressions for withheld things must give nil, or false for a protected metatable, and
 * forbidden calls must end in a LuaException. The remaining tests cover recursion across both
 * languages and objects used after their collection.
 */
namespace Hearth.Tests.Scripting;

/// <summary>Scripts come over the network. Tests that they can use only what they are given.</summary>
public sealed class SandboxTests : IDisposable
{
    private readonly LuaEnv _lua = new(new ScriptClasses().AddAssembly(typeof(Pot).Assembly));

    public SandboxTests()
    {
        _lua.Global.Set("pot", new Pot("Osk"));
        _lua.DoString("Pot = Hearth.Tests.Scripting.Pot", "setup");
    }

    public void Dispose() => _lua.Dispose();

    /// <summary>
    /// Indexing nil would raise an error, so a nil result also shows that the part before the last
    /// dot exists. Rule is set in the test for this reason. Lua's getmetatable returns the
    /// __metatable field where there is one, hence false.
    /// </summary>
    [Theory]
    [InlineData("io")]
    [InlineData("os.execute")]
    [InlineData("os.remove")]
    [InlineData("os.getenv")]
    [InlineData("dofile")]
    [InlineData("loadfile")]
    [InlineData("package.loadlib")]
    [InlineData("package.searchers")]
    [InlineData("debug.getregistry")]
    [InlineData("debug.setmetatable")]
    [InlineData("string.dump")]
    [InlineData("System")]
    [InlineData("Hearth.Tests.Scripting.Kiln")]
    [InlineData("pot.GetType")]
    [InlineData("Pot.GetType")]
    [InlineData("Pot.Assembly")]
    [InlineData("pot.Owner.Kill")]
    [InlineData("pot.Owner.StartInfo")]
    [InlineData("pot.Rule.Method")]
    [InlineData("pot.Rule.DynamicInvoke")]
    [InlineData("pot:Same(Pot).Module")]
    [InlineData("getmetatable(pot)", false)]
    [InlineData("getmetatable(Pot)", false)]
    public void Nothing_dangerous_is_in_reach(string expression, object? found = null)
    {
        ((Pot)_lua.Global.Get<object>("pot")!).Rule = x => x;
        Assert.Equal([found], _lua.DoString("return " + expression, "hostile"));
    }

    /// <summary>
    /// The first case begins like a precompiled chunk, which load must reject; it then returns nil,
    /// and calling that fails. The Greet calls use a dot, so the first argument takes the place of
    /// the pot and has the wrong type.
    /// </summary>
    [Theory]
    [InlineData("load('\\27Lua')()")]
    [InlineData("setmetatable(pot, {})")]
    [InlineData("pot:Describe(pot.Lid)")]
    [InlineData("pot:Kind('System.Diagnostics.Process')")]
    [InlineData("pot.Greet({}, 'x')")]
    [InlineData("pot.Greet(pot.Owner, 'x')")]
    [InlineData("require('lua54')")]
    public void Tricks_end_in_an_error(string code) =>
        Assert.Throws<LuaException>(() => _lua.DoString(code, "hostile"));

    /// <summary>
    /// Each level adds frames of C# and of Lua, and a stack overflow in .NET would end the whole
    /// process. The parentheses prevent a tail call, so Lua's frames pile up as well. The second
    /// case opens a coroutine at each level, so the depth must be limited across coroutines too.
    /// </summary>
    [Theory]
    [InlineData("function dive(x) return (pot:Judge(x)) end")]
    [InlineData("function dive(x) return (coroutine.wrap(function() return pot:Judge(x) end)()) end")]
    public void Endless_recursion_through_both_languages_is_an_error(string code)
    {
        _lua.DoString(code + " pot.Rule = dive", "hostile");
        Assert.Throws<LuaException>(() => _lua.DoString("dive(1)", "hostile"));
    }

    [Fact]
    public void A_value_that_a_finalizer_keeps_beyond_its_end_is_dead()
    {
        // The guard gets its finalizer before the pot exists. Lua runs finalizers in reverse order
        // of marking, so one belonging to the pot would run before the guard's stores the pot in
        // the global kept.
        _lua.DoString("""
            local guard = setmetatable({}, { __gc = function(self) kept = self.pot end })
            guard.pot = Pot('late')
            """, "hostile");
        // Lua frees an object with a finalizer only in a cycle after the one that ran it, hence
        // two collections.
        _lua.CollectGarbage();
        _lua.CollectGarbage();

        // One of these pots reuses the slot of the collected one.
        _lua.DoString("others = {} for i = 1, 100 do others[i] = Pot('new') end", "hostile");
        // The kept value must read as null and not turn into one of the new pots.
        Assert.Equal(["null"], _lua.DoString("return tostring(kept)", "hostile"));
        Assert.Throws<LuaException>(() => _lua.DoString("kept:Greet('you')", "hostile"));
    }
}
