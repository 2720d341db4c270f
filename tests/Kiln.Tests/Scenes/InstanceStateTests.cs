/*
 * Runs small Lua modules as instance states and behaviours and checks which steps reach them.
 * Module gives a script its NAME and the Noting body, which logs calls in the Lua global steps;
 * the tests read that table or the Errors list. Scripts are handed over with Give before the state
 * is built, since its construction already calls them.
 */
using Kiln.Tests.Scripting;
using zr;
using zr.instance_behaviour;

namespace Kiln.Tests.Scenes;

/// <summary>An instance's behaviours, which are found by name and called at each of its steps.</summary>
public sealed class InstanceStateTests : ScriptTest
{
    /// <summary>
    /// The metatable answers any step name with a function, so the scripts need not define their
    /// steps. Boss notes InitState before it raises the error, which is why that step is still in
    /// the list.
    /// </summary>
    private const string Noting = """
        steps = steps or {}
        return setmetatable({}, { __index = function(_, step)
          return function()
            steps[#steps + 1] = NAME .. "." .. step
            if NAME == "Boss" and step == "InitState" then error("broken") end
          end
        end })
        """;

    [Fact]
    public void Scripts_are_called_at_each_step_in_order_and_a_failing_one_stops_nobody()
    {
        Give(Module("CommonLuaInstanceState", "Shared"), Module("Cave", "Cave"), Module("BossBehaviour", "Boss"), Module("DropBehaviour", "Drop"));

        var state = ClassConstructHelper.ConstructCommonInstanceState("Instance.Cave", GameState.GS_INSTANCE, new Machine());

        Assert.Equal(
            "Shared.ctor Cave.ctor Shared.SetInstance Cave.SetInstance Boss.ctor Drop.ctor Shared.InitBehaviours Cave.InitBehaviours "
            + "Boss.InitState Drop.InitState Shared.Init Cave.Init",
            Run("return table.concat(steps, ' ')")[0]);
        Assert.Contains("broken", Assert.Single(Errors));

        // A script replaces the compiled behaviour of the same name.
        Assert.Null(state.DataBossBehaviour);
        Assert.IsType<LuaBehaviour>(state.GetComponent("BossBehaviour"));
    }

    [Fact]
    public void A_name_stands_for_a_known_behaviour_or_for_nothing()
    {
        Give(("Mute.lua", "return { Exit = function() error('called') end }"));
        var state = new CommonLuaInstanceState("Instance.Missing", GameState.GS_INSTANCE, new Machine());

        Assert.NotNull(state.DataBossBehaviour);
        // A name gives null if it is no behaviour of an instance, even if a class is called that,
        // such as System.Object.
        Assert.All(["Nothing", "LuaBehaviour", "Game", "System.Object"], name => Assert.Null(state.AddComponent(name)));
        // Mute has Exit but no ctor. That is logged, yet the behaviour is created and can be
        // called.
        state.AddComponent("Mute")!.Exit();
        Assert.Equal(["(Instance.Missing) Must Define ctor Function!", "(Instance.Behaviour.Mute) Must Define ctor Function!"],
            Errors.Where(error => error.Contains("ctor")).Select(error => error.Split("] ")[1]));
    }

    private static (string, string) Module(string file, string name) => (file + ".lua", $"local NAME = '{name}'\n{Noting}");
}
