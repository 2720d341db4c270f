/*
 * Attaches Lua modules to scene objects and follows them from Init to destruction. LuaComp works
 * with the module table itself, while LuaClassBehaviour calls New and keeps an instance for each
 * component. The Lua code appends to a global log, which the tests read back with Run, so the
 * order of the calls can be compared as one string.
 */
using Hearth;

namespace Kiln.Tests.Scripting;

/// <summary>Lua modules as components of scene objects.</summary>
public sealed class ScriptComponentTests : ScriptTest
{
    /// <summary>
    /// The functions take no self, so the module table holds the state. The first line keeps an
    /// existing log if the module is run again.
    /// </summary>
    private const string Module = """
        log = log or ''
        local module = {}
        function module.SetSceneObject(object) module.object = object end
        function module.Start() log = log .. 'start ' end
        function module.OnEnable() log = log .. 'on ' end
        function module.OnDisable() log = log .. 'off ' end
        function module.OnDestroy() log = log .. 'end ' end
        return module
        """;

    /// <summary>
    /// The colon functions receive the instance made by New, so each call logs the name of its own
    /// object.
    /// </summary>
    private const string Class = """
        log = log or ''
        local Lamp = {}
        Lamp.__index = Lamp
        function Lamp.New(object) return setmetatable({ object = object }, Lamp) end
        function Lamp:Start() log = log .. 'start ' .. tostring(self.object) .. ' ' end
        function Lamp:OnDestroy() log = log .. 'end ' .. tostring(self.object) .. ' ' end
        return Lamp
        """;

    [Fact]
    public void A_module_is_called_along_with_its_component()
    {
        Give(("Lamp.lua", Module));
        var component = new SceneObject("lamp").AddComponent<LuaComp>();
        component.Init("Lamp");
        App.Step(0.1f);
        component.Enabled = false;
        component.Enabled = true;
        // A function the module lacks gives false and, as the empty error list shows, no error
        // line.
        Assert.False(component.CallLuaFunc("Reset"));
        // Destroying an enabled component first calls OnDisable and then OnDestroy, hence "off
        // end" at the end of the log.
        EngineObject.DestroyNow(component.SceneObject);

        Assert.Equal(["start off on off end "], Run("return log"));
        Assert.False(component.CallLuaFunc("Start"));
        Assert.Empty(Errors);
    }

    [Fact]
    public void Each_component_of_a_class_has_its_own_instance()
    {
        Give(("Lamp.lua", Class));
        var components = new[] { "red", "blue" }.Select(name => new SceneObject(name).AddComponent<LuaClassBehaviour>()).ToArray();
        foreach (var component in components)
            component.Init("Lamp");
        App.Step(0.1f);
        // Only the red instance ends here. The blue one still answers the call that follows.
        EngineObject.DestroyNow(components[0]);
        Assert.True(components[1].CallLuaFunc("Start"));

        Assert.Equal(["start red start blue end red start blue "], Run("return log"));
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_module_that_fails_at_its_end_is_not_handed_to_the_next_object()
    {
        Give(("Lamp.lua", "return { OnDestroy = function() error('broken') end }"));
        foreach (var name in new[] { "red", "blue" })
        {
            var component = new SceneObject(name).AddComponent<LuaComp>();
            component.Init("Lamp");
            // Require without reloading returns the table the component is using. The mark set on
            // it for "red" must be gone in the second round, which shows that the failed OnDestroy
            // did not keep the old table loaded.
            using var module = (LuaTable)Scripts.Require("Lamp", false)!;
            Assert.Null(module.Get<string>("owner"));
            module.Set("owner", name);
            EngineObject.DestroyNow(component.SceneObject);
        }
        Assert.Equal(2, Errors.Count);
    }

    [Fact]
    public void A_missing_module_costs_one_error_line()
    {
        Give();
        new SceneObject("").AddComponent<LuaComp>().Init("None");
        new SceneObject("").AddComponent<LuaClassBehaviour>().Init("None");
        // The step gives both components the chance to call into their missing modules, which must
        // not add to the one line each has already cost.
        App.Step(0.1f);

        Assert.Equal(2, Errors.Count);
        Assert.All(Errors, error => Assert.EndsWith("can not find script file: None", error));
    }
}
