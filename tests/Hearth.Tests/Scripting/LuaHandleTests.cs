/*
 * Checks the handles through which C# holds Lua tables and functions. The helpers Table and
 * Function run a chunk named "test" and cast its first result to a handle. Every handle has to be
 * disposed by its holder, and once it or its LuaEnv is disposed, reads and calls give null, zero
 * or nothing instead of failing. Several tests dispose the state early, so Dispose runs on it a
 * second time at the end.
 */
namespace Hearth.Tests.Scripting;

/// <summary>Lua tables and functions held by C#, even after the end of their state.</summary>
public sealed class LuaHandleTests : IDisposable
{
    private readonly LuaEnv _lua = new();

    public void Dispose() => _lua.Dispose();

    [Fact]
    public void Each_holder_disposes_only_its_own_handle()
    {
        var first = Table("return { name = 'Pim' }");
        var second = first.Duplicate();
        Assert.Equal(first, second);

        first.Dispose();
        // Disposing twice must not release the reference that the duplicate still needs.
        first.Dispose();
        Assert.Null(first.Get<string>("name"));
        Assert.Equal("Pim", second.Get<string>("name"));
        Assert.NotEqual(first, second);
    }

    [Fact]
    public void Reads_fields_as_the_type_that_is_asked_for()
    {
        // The table has height and the numbered values itself, while kind and greet come from its
        // metatable's __index.
        using var table = Table("""
            local class = { kind = 'jar', greet = function() return 'hello' end }
            return setmetatable({ 5, 6, height = 1.5 }, { __index = class })
            """);

        Assert.Equal((1.5f, "jar", 6, 0), (table.Get<float>("height"), table.Get<string>("kind"), table.Get<int>(2), table.Get<int>("none")));
        Assert.Equal("hello", table.Get<Func<string>>("greet")!());
        // A value of another type gives null here, not an exception.
        Assert.Null(table.Get<LuaFunction>("kind"));
        // Counts 5, 6 and height; fields reached through __index are left out.
        Assert.Equal(3, table.ToPairs().Count);
    }

    [Fact]
    public void Results_are_as_many_as_Lua_gave_and_nil_stays_null()
    {
        using var function = Function("return function(a) return a, nil, 7.0 end");

        // Four types are asked for but Lua returns three values, so no fourth is made up. The nil
        // stays null although bool has no null, and the float 7.0 becomes a whole uint.
        Assert.Equal([2L, null, 7u], function.Call([2], [typeof(long), typeof(bool), typeof(uint), typeof(int)]));
        Assert.Throws<InvalidCastException>(() => function.Call(["two"], [typeof(int)]));
        Assert.Empty(Function("return function() end").Call([], [typeof(int)]));
    }

    [Fact]
    public void An_error_comes_with_its_line_and_leaves_the_state_usable()
    {
        using var function = Function("local function inner() error('cold') end\nreturn function() inner() end");

        var error = Assert.Throws<LuaException>(() => function.Call());
        Assert.StartsWith("test:1: cold\nstack traceback:", error.Message);
        Assert.Equal([1], _lua.DoString("return 1", "test"));
    }

    [Fact]
    public void After_closing_every_handle_is_dead_and_harmless()
    {
        var function = Function("return function() return 1 end");
        var table = Table("return { 1 }");
        _lua.Dispose();

        Assert.Empty(function.Call());
        Assert.Equal(0, table.Length);
        Assert.Equal(0, table.Get<int>(1));
        // Duplicating a dead handle gives another dead one, not an exception.
        Assert.False(table.Duplicate().IsAlive);
        Assert.Empty(_lua.DoString("return 1", "test"));
        function.Dispose();
        table.Dispose();
    }

    [Fact]
    public void A_script_may_end_its_own_state()
    {
        Action end = _lua.Dispose;
        _lua.Global.Set("end_all", end);
        using var kept = Function("return function() end");

        // The script goes on after ending its state: ten tables of length 1 add up to 10. Memory
        // that running code uses may therefore be released only once that code has returned.
        Assert.Equal([10], _lua.DoString("end_all(); local sum = 0; for i = 1, 10 do sum = sum + #{ i } end; return sum", "test"));
        Assert.Empty(kept.Call());
        Assert.Equal(0, _lua.Memroy);
    }

    private LuaTable Table(string code) => (LuaTable)_lua.DoString(code, "test")[0]!;

    private LuaFunction Function(string code) => (LuaFunction)_lua.DoString(code, "test")[0]!;
}
