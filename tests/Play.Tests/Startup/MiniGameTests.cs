using Hearth;
using Kiln.Harness;
using zr;

namespace Kiln.Play.Tests.Startup;

/// <summary>The first download in a region that asks for a mini game.</summary>
public sealed class MiniGameTests : StartupTest
{
    private const string Question = "GetMiniGameState";

    [Fact]
    public void Without_a_game_the_download_begins_at_once()
    {
        Start();
        Update();
        Assert.Contains(Line.Requests, path => path.EndsWith(Question));
        AssertWhole();
    }

    [Fact]
    public void With_a_game_the_download_waits_for_its_button()
    {
        // The platform asks about a game in one region only, and only another region has a game.
        Line.Faults.Add(new Fault(Question, FaultKind.Stranger, Text: """{ "data": 1 }"""));
        Line.Asked = path =>
        {
            if (path.EndsWith(Question))
                Const.Region = RegionType.KOREA;
        };
        Start();
        StepUntil(() => WorldGame.Shown<RainGame>().Any());
        var shown = Application.Clock.RealTime;
        StepUntil(() => Application.Clock.RealTime > shown + 2);
        Assert.DoesNotContain(Line.Requests, path => path.EndsWith("updateCheck"));

        WorldGame.Shown<RainGame>().Single().StartButton!.Clicked.Invoke();
        Update();
        Assert.Contains(Line.Requests, path => path.EndsWith("updateCheck"));
        AssertWhole();
    }

    private void Start()
    {
        World.Publish(plan: """{ "basePacks": true }""");
        Settings.ControlServer.Hosts["SEASIA"] = Settings.ControlServer.Hosts["CHINA"];
        StartProgram(RegionType.SEASIA);
    }
}
