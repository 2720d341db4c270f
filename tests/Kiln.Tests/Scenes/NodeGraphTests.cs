/*
 * Runs condition and action graphs directly, through the ticks of the shared LoomManager, and from
 * JSON, and checks which actions ran and in what order. Step builds actions that write their names
 * into _steps when executed and again, with a ~, when destroyed, so one list shows both running
 * and clean-up. Tests that touch the manager hold a TableWorld for their whole length, because
 * groups live in a table behind a static instance. Register and Start put groups and active start
 * nodes into that table, while WithFile supplies a graph as a data file.
 */
using System.Text;
using Kiln.Tests.Config;
using Loom.Runtime;
using Newtonsoft.Json;
using static Loom.Runtime.NodeStatus;

namespace Kiln.Tests.Scenes;

/// <summary>How graphs are evaluated, ticked and read.</summary>
public sealed class NodeGraphTests
{
    /// <summary>
    /// Yes and Act hold JSON members without the surrounding braces, so that a test can add further
    /// members to the same object.
    /// </summary>
    private const string Yes = """ "$type": "Loom.Runtime.ToggleCondition", "Toggle": true """;
    private const string Act = """ "$type": "Loom.Runtime.TestAction" """;

    /// <summary>
    /// xUnit creates a new instance for each test case, so the list starts empty without being
    /// cleared.
    /// </summary>
    private readonly List<string> _steps = [];

    private static LoomManager Graphs => LoomManager.Instance;

    [Fact]
    public void The_first_condition_that_passes_decides_and_its_whole_chain_runs()
    {
        var root = new ToggleCondition { Toggle = true };
        root.AddCondition(new ToggleCondition { Action = Step("refused") });
        // The toggle is off, but IsYes = false inverts the answer, so this condition passes. Its
        // action chain then runs in place of its nested conditions, and the FAIL from "a" neither
        // stops "b" nor shows in the result.
        root.AddCondition(new ToggleCondition
        {
            IsYes = false,
            Action = Step("a", FAIL, Step("b")),
            Conditions = { new ToggleCondition { Toggle = true, Action = Step("beside the chain") } },
        });
        root.AddCondition(new ToggleCondition { Toggle = true, Action = Step("too late") });

        Assert.Equal(SUCCESS, root.Update());
        Assert.Equal(["a", "b"], _steps);
        // The outer condition passes but has no action, and its nested condition refuses, so
        // nothing is decided and the result stays RUNNING.
        Assert.Equal(RUNNING, new ToggleCondition { Toggle = true, Conditions = { new ToggleCondition() } }.Update());

        _steps.Clear();
        root.Destroy();
        // Destruction reaches actions that never ran as well. A child goes before its parent, and
        // a condition's action before its nested conditions.
        Assert.Equal(["~refused", "~b", "~a", "~beside the chain", "~too late"], _steps);
    }

    /// <summary>
    /// A ONCE node is finished by success: its action is destroyed and the second round finds
    /// nothing to run. After FAIL it can be activated again, so the action runs once in each round.
    /// With an interval of 2 neither activation leads to a run.
    /// </summary>
    [Theory]
    [InlineData(StartNodeMode.ONCE, SUCCESS, 0, "a ~a")]
    [InlineData(StartNodeMode.ONCE, FAIL, 0, "a a")]
    [InlineData(StartNodeMode.CONTINUOUS, SUCCESS, 0, "a a")]
    [InlineData(StartNodeMode.CONTINUOUS, SUCCESS, 2, "")]
    public void An_activation_lasts_for_one_tick(StartNodeMode mode, NodeStatus result, float interval, string steps)
    {
        using var world = new TableWorld();
        var node = Register("g").CreateStartNode();
        (node.NodeMode, node.Intevel, node.Action) = (mode, interval, Step("a", result));
        for (var round = 0; round < 2; round++)
        {
            Graphs.ActiveNode("g", 1);
            // Activating twice counts as one activation, and the second Update finds it used up.
            // That is why two rounds give at most two runs.
            Graphs.ActiveNode("g", 1);
            Graphs.Update();
            Graphs.Update();
        }

        Assert.Equal(steps, string.Join(' ', _steps));
        Assert.False(node.Active);
    }

    [Fact]
    public void An_action_that_fails_or_changes_the_table_does_not_break_the_tick()
    {
        using var world = new TableWorld();
        var (first, second, third) = (Register("first"), Register("second"), Register("third"));
        Start(first, Step("throws", then: () => throw new InvalidOperationException("cracked")));
        // This action changes the table in the middle of the tick: it removes its own group and
        // one still to come, adds another, and starts a nested Update. Its own child, the next
        // node of its group and the node in "second" must then stay silent, while "third" still
        // gets its turn.
        Start(first, Step("clears", next: Step("cut off"), then: () =>
        {
            Graphs.RemoveNodeGroup(first);
            Graphs.RemoveNodeGroup("second");
            Register("new");
            Graphs.Update();
        }));
        Start(first, Step("gone"));
        Start(second, Step("gone too"));
        Start(third, Step("goes on"));
        Graphs.Update();

        Assert.Equal(["throws", "clears", "goes on"], _steps.Where(step => step[0] != '~'));
        // No name occurs twice, which shows that the nested Update did not run an action again and
        // that removal destroyed none twice.
        Assert.Equal(_steps.Distinct(), _steps);
        Assert.Equal(["third", "new"], Graphs.NodeGroups.Keys);
        Assert.Contains("cracked", Assert.Single(world.TakeErrors()));
        Assert.Equal(0, Allocated(Graphs.Update));
    }

    [Fact]
    public void A_file_is_registered_under_its_own_id_in_place_of_the_old_group()
    {
        // The file is asked for as "file" but carries the id "tsl7", and the id decides the key.
        // Enums may be written as numbers or names. The omitted y reads as 0 and the omitted
        // SpeedValue as 1, and the stored Status is not taken over: it comes back as NONE.
        using var world = WithFile("""
            { "Id": "tsl7", "PanOffset": { "x": 1, "y": 2 }, "StartNodes": [
              { "Key": 3, "Value": { "NodeMode": 1, "Active": true, "Blackboard": { }, "Action": null, "Conditions": [
                { "$type": "Loom.Runtime.ColliderEventCondition", "IsYes": false, "EventType": "EXIT", "Status": "FAIL",
                  "Action": { "$type": "Loom.Runtime.PlayerClimbAction", "TargetPos": { "x": 1, "z": 3 },
                    "ChildAction": { "$type": "Loom.Runtime.LoadScenePartAction", "scenePartIdx": [4, 5] } } }] } },
              { "Key": 7, "Value": { } }] }
            """);
        Start(Register("tsl7"), Step("old"));
        var group = Graphs.LoadNodeGroup("file")!;

        // Loading destroys the actions of the group that held the same id before.
        Assert.Equal(["~old"], _steps);
        Assert.Same(group, Assert.Single(Graphs.NodeGroups, pair => pair.Key == "tsl7").Value);
        var node = group.GetStartNode(3)!;
        Assert.True(node is { Id: 3, NodeMode: StartNodeMode.CONTINUOUS, Active: true });
        Assert.True(node.Conditions is [ColliderEventCondition { IsYes: false, EventType: ColliderEventType.EXIT, Status: NONE }]);
        Assert.True(node.Conditions[0].Action is PlayerClimbAction
        {
            TargetPos: { X: 1, Y: 0, Z: 3 },
            SpeedValue: 1, ChildAction: LoadScenePartAction { scenePartIdx: [4, 5] }
        });
        // New ids follow the highest key present, so 8 comes after 7, although 4 would be free.
        Assert.Equal(8u, group.CreateStartNode().Id);
        Assert.Null(Graphs.LoadNodeGroup("missing"));

        Tessel.DataManager.Instance.Data.BaseInfo.LevelId = 7;
        // No group key is passed here. With LevelId 7 the node that becomes active is node 7 of
        // group "tsl7".
        Graphs.ActiveLevelNode(7);
        Graphs.ActiveNode("other", 1);
        Assert.True(group.GetStartNode(7)!.Active);
        Assert.Contains("Cannot find node group other", Assert.Single(world.TakeErrors()));
    }

    /// <summary>
    /// Each row spoils one condition: an unknown kind, a type that is no part of a graph, an action
    /// where a condition belongs, a reference back to the enclosing start node, a value of the
    /// wrong type, an unknown action, and a bare number. In the row with the unknown action the
    /// nested condition is valid, so it would get its turn if only the action were dropped.
    /// </summary>
    [Theory]
    [InlineData($$"""{ "$type": "Loom.Runtime.Unheard", "Action": { {{Act}} } }""", "Unheard")]
    [InlineData("""{ "$type": "System.Diagnostics.Process" }""", "no kind")]
    [InlineData($$"""{ {{Act}} }""", "no kind of ICondition")]
    [InlineData("""{ "$ref": "1" }""", "circle")]
    [InlineData($$"""{ {{Yes}}, "IsYes": [], "Action": { {{Act}} } }""", "IsYes")]
    [InlineData($$"""{ {{Yes}}, "Action": { "$type": "Unheard", "ChildAction": { {{Act}} } }, "Conditions": [{ {{Yes}}, "Action": { {{Act}} } }] }""",
        "Unheard")]
    [InlineData("7", "no object")]
    public void A_bad_node_is_logged_and_nothing_below_it_runs(string node, string reason)
    {
        // The "$id" on the start node is what the "$ref" row points at, which would make the node
        // its own condition.
        using var world = WithFile(
            $$"""{ "Id": "g", "StartNodes": [{ "Key": 1, "Value": { "$id": "1", "Active": true, "Conditions": [{{node}}] } }] }""");

        // RUNNING means that no condition passed. The rest of the group is still loaded, unlike a
        // damaged file, which throws.
        Assert.Equal(RUNNING, Graphs.LoadNodeGroup("file")!.GetStartNode(1)!.Update());
        Assert.Contains(reason, Assert.Single(world.TakeErrors()));
    }

    /// <summary>
    /// The rows are a text that breaks off, a surplus closing brace, the same key used twice,
    /// 10,001 conditions on one node and actions nested 100,000 deep. The star marks where the
    /// repeated part goes.
    /// </summary>
    [Theory]
    [InlineData("{ \"Id\": ", "", 0)]
    [InlineData("{ } }", "", 0)]
    [InlineData("""{ "StartNodes": [*] }""", """{ "Key": 1, "Value": { } },""", 2)]
    [InlineData("""{ "StartNodes": [{ "Key": 1, "Value": { "Conditions": [*] } }] }""", $$"""{ {{Yes}} },""", 10_001)]
    [InlineData("""{ "StartNodes": [{ "Key": 1, "Value": { "Action": *""", $$"""{ {{Act}}, "ChildAction": """, 100_000)]
    public void A_damaged_or_oversized_file_is_refused(string frame, string part, int times)
    {
        using var world = WithFile(frame.Replace("*", string.Concat(Enumerable.Repeat(part, times))));

        // ThrowsAny also accepts the types derived from JsonException. The table must still be
        // empty afterwards, so a refused file leaves no half-read group behind.
        Assert.ThrowsAny<JsonException>(() => Graphs.LoadNodeGroup("file"));
        Assert.Empty(Graphs.NodeGroups);
    }

    [Fact]
    public void A_graph_made_in_an_editor_survives_saving_and_loading()
    {
        using var world = new TableWorld();
        var (actions, conditions) = (new IActionCreator(), new IConditionCreator());
        actions.Factories["parts"] = new ActionFactory<LoadScenePartAction>();
        conditions.Factories["touched"] = new ConditionFactory<ColliderEventCondition>();
        // The name is known to the condition creator but not to the action creator, and an unknown
        // name gives null instead of an exception.
        Assert.Null(actions.CreateAction("touched"));
        var (parts, touched) = ((LoadScenePartAction)actions.CreateAction("parts")!, (ColliderEventCondition)conditions.CreateCondition("touched")!);
        (parts.scenePartIdx, touched.EventType, touched.IsYes) = ([4, 5], ColliderEventType.ENTER | ColliderEventType.EXIT, false);
        touched.Action = new PlayerClimbAction { TargetPos = new(1, 2, 3), ChildAction = parts };
        var group = new NodeGroup { Id = "tsl7", Zoom = 2 };
        var start = group.CreateStartNode(3);
        (start.NodeMode, start.Active) = (StartNodeMode.CONTINUOUS, true);
        start.AddCondition(touched);

        // One of every kind, so that a kind with a field that cannot be stored shows here.
        foreach (var kind in typeof(IAction).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(IAction))))
            group.CreateStartNode().Action = (IAction)Activator.CreateInstance(kind)!;

        var file = Path.GetTempFileName();
        NodeGroupUtil.Save(group, file);
        var read = NodeGroupUtil.Load(file)!;
        File.Delete(file);

        Assert.True(read is { Id: "tsl7", Zoom: 2 });
        // Keys and action types are compared in order. Node 3 has conditions but no action, hence
        // the null-conditional calls.
        Assert.Equal(group.StartNodes.Select(pair => (pair.Key, pair.Value.Action?.GetType())),
            read.StartNodes.Select(pair => (pair.Key, pair.Value.Action?.GetType())));
        Assert.True(read.GetStartNode(3) is { NodeMode: StartNodeMode.CONTINUOUS, Active: true });
        var condition = Assert.Single(read.GetStartNode(3)!.Conditions);
        Assert.True(condition is ColliderEventCondition { IsYes: false, EventType: ColliderEventType.ENTER | ColliderEventType.EXIT });
        Assert.True(condition.Action is PlayerClimbAction
        {
            TargetPos: { X: 1, Y: 2, Z: 3 },
            ChildAction: LoadScenePartAction { scenePartIdx: [4, 5] }
        });
    }

    [Fact]
    public void A_blackboard_reports_each_change()
    {
        var (board, changes) = (new Blackboard(), new List<BlackboardUpdateType>());
        board.UpdateEvent += (_, change) => changes.Add(change);
        // Nothing is stored under this name yet, so no event is raised. Later the first SetData
        // counts as Add, while the second and the bare UpdateData count as Modify. Removing a
        // second time returns null and is silent too.
        board.UpdateData("pots");
        board.SetData("pots", 1);
        board.SetData("pots", 2);
        board.UpdateData("pots");

        Assert.Equal((2, 2, null), (board.GetData<int>("pots"), board.RemoveData("pots"), board.RemoveData("pots")));
        Assert.Equal([BlackboardUpdateType.Add, BlackboardUpdateType.Modify, BlackboardUpdateType.Modify, BlackboardUpdateType.Remove], changes);
    }

    /// <summary>
    /// The manager is asked for "file", and the data is found under that name with the prefix
    /// data_lom_.
    /// </summary>
    private static TableWorld WithFile(string text) => new(files: [("data_lom_file", Encoding.UTF8.GetBytes(text))]);

    private static NodeGroup Register(string key)
    {
        Graphs.AddNodeGroup(key, new NodeGroup { Id = key });
        return Graphs.GetNodeGroup(key)!;
    }

    private static void Start(NodeGroup group, IAction action)
    {
        var node = group.CreateStartNode();
        (node.Action, node.Active) = (action, true);
    }

    private NotedAction Step(string name, NodeStatus result = SUCCESS, IAction? next = null, Action? then = null) =>
        new(_steps, name, result, then) { ChildAction = next };

    /// <summary>An action that notes its name when it runs, and again with a ~ when it is destroyed.</summary>
    private sealed class NotedAction(List<string> steps, string name, NodeStatus result, Action? then) : IAction
    {
        public override NodeStatus Execute()
        {
            // The name is noted before the callback runs, so an action that throws still appears
            // in the list.
            steps.Add(name);
            then?.Invoke();
            return result;
        }

        public override void OnDestroy() => steps.Add("~" + name);
    }
}
