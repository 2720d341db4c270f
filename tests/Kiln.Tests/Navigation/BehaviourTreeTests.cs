using BehaviourTree;
using Hearth;
using static BehaviourTree.BehaviourReturnCode;

namespace Kiln.Tests.Navigation;

/// <summary>How a mind's tree calls its leaves and takes their answers.</summary>
public sealed class BehaviourTreeTests : IBehaviourEmployee
{
    private readonly List<string> _calls = [];

    /// <summary>
    /// A sequence skips entries it cannot build and stops at Running, so Failure is not called.
    /// Conditions are split at "|" and trimmed, "!" inverts, and comparisons never reach
    /// RunCondition. A probability of 0 still runs the child, -1 does not. In the row with
    /// parameters the first "yes" gets 3 and 0.5, and the last gets True and a second value that
    /// prints as nothing, hence "yesTrue,".
    /// </summary>
    [Theory]
    [InlineData("{type:'Sequence',queue:[@Success,7,{type:'?'},@Running,@Failure]}", Running, "Success Running")]
    [InlineData("{type:'Selector',queue:[@Failure,@Success,@Running]}", Success, "Failure Success")]
    [InlineData("{type:'Inverter',child:@Success}", Failure, "Success")]
    [InlineData("{type:'Random',probability:0,child:@Running}", Running, "Running")]
    [InlineData("{type:'Random',probability:'-1',child:@Running}", Failure, "")]
    [InlineData("{type:'Conditional',condition:' yes | !no |5 > 3|hp<>1',true:@Running}", Running, "yes no Running")]
    [InlineData("{type:'Conditional',condition:'1 = 1|yes',false:@Running}", Running, "Running")]
    [InlineData("{type:'Conditional',operator:'OR'}", Failure, "")]
    [InlineData("{type:'Conditional',condition:'yes|1<2|yes',parametertype:'Int,float||bool,int',parametervalue:'3,0.5||TRUE'}",
        Success, "yes3,0.5 yesTrue,")]
    [InlineData("{type:'sequence'}", Success, "")]
    public void A_tree_calls_its_leaves_in_order_and_combines_their_answers(string text, BehaviourReturnCode answer, string calls)
    {
        using var app = new Application(new ApplicationOptions());
        Assert.Equal((answer, calls), (Build(text).Run(), string.Join(' ', _calls)));
    }

    /// <summary>
    /// With steps of 0.1, the action succeeds at 0.1 and the tree answers Running until 0.25 has
    /// passed, so Success shows at 0.4 and, after a second call at 0.5, again at 0.8. The condition
    /// is asked at 0.1 and, once 0.35 is over, at 0.5. A failure is not kept, so all 8 runs call
    /// the leaf.
    /// </summary>
    [Theory]
    [InlineData("{type:'Action',action:'Success',interval:'0.25'}", "RRRSRRRS", 2)]
    [InlineData("{type:'Action',action:'Failure',interval:'0.25'}", "RRRRRRRR", 8)]
    [InlineData("{type:'Conditional',condition:'yes',cache:'TRUE',refresh:'0.35'}", "SSSSSSSS", 2)]
    [InlineData("{type:'Conditional',condition:'no',cache:'true',refresh:'0.35'}", "FFFFFFFF", 8)]
    public void Only_a_success_is_kept_until_its_time_is_over(string text, string answers, int calls)
    {
        using var app = new Application(new ApplicationOptions());
        var tree = Build(text);
        var results = "";
        while (results.Length < answers.Length)
        {
            app.Step(0.1f);
            // The first letter is enough to tell Running, Success and Failure apart.
            results += tree.Run().ToString()[0];
        }
        Assert.Equal((answers, calls), (results, _calls.Count));
    }

    [Fact]
    public void A_tree_may_be_a_hundred_levels_deep()
    {
        using var app = new Application(new ApplicationOptions());
        // Wraps the action in 100 selectors from the inside out. Each adds an object and an array,
        // so the text is nested 201 levels deep.
        var text = Enumerable.Repeat("Selector", 100).Aggregate("@Success", (below, type) => $"{{type:'{type}',queue:[{below}]}}");
        Assert.Equal(Success, Build(text).Run());
    }

    BehaviourReturnCode IBehaviourEmployee.RunAction(string action, List<object?> parameters)
    {
        _calls.Add(action);
        return Enum.Parse<BehaviourReturnCode>(action);
    }

    bool IBehaviourEmployee.RunCondition(string condition, List<object?> parameters)
    {
        // Formats values independently of the machine's culture, so that 0.5 is written with a
        // point.
        _calls.Add(condition + string.Join(',', parameters.Select(value => FormattableString.Invariant($"{value}"))));
        return condition == "yes";
    }

    /// <summary>
    /// Each property is 0, which makes "hp&lt;&gt;1" true.
    /// </summary>
    float IBehaviourEmployee.RunGetProperty(string property) => 0;

    /// <summary>"@Failure" stands for an action that returns Failure.</summary>
    private BehaviourTree.BehaviourTree Build(string text) =>
        new("test", JsonText.ParseObject(System.Text.RegularExpressions.Regex.Replace(text, @"@(\w+)", "{type:'Action',action:'$1'}")), this);
}
