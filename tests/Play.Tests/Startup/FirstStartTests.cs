using KilnFirstPass;
using Xunit;
using zr;

namespace Kiln.Play.Tests.Startup;

/// <summary>From an empty player folder into the game, with the sample world itself.</summary>
public sealed class FirstStartTests : StartupTest
{
    [Fact]
    public void A_fresh_folder_becomes_a_running_game_and_the_second_start_is_short()
    {
        Settings.Server.WorldFolder = PackedWorld.Folder;
        StartProgram();
        StepUntil(() => Game.Instance.mIsInited);
        Assert.Null(NewInitSceneLoader.Instance);
        Assert.Contains(Line.Requests, path => path.EndsWith("/0.pak"));
        EndProgram();

        Line.Requests.Clear();
        StartProgram();
        StepUntil(() => Game.Instance.mIsInited);
        Assert.Single(Line.Requests, path => path.EndsWith("updateCheck"));
        Assert.DoesNotContain(Line.Requests, path => path.EndsWith(".pak"));
        Assert.Empty(Questions);
        EndProgram();

        // Nothing works without this one.
        var first = CommonTool.GetMD5(System.Text.Encoding.UTF8.GetBytes("Assets/Res/DefaultRes.template")) + ".pak";
        File.WriteAllBytes(Path.Join(Player, first), new byte[300]);
        StartProgram();
        StepUntil(() => Game.Instance.mIsInited);
        Assert.NotEmpty(Questions);
        Assert.All(Questions, question => Assert.Equal(new EnglishLocalize().InitSceneFailed, question));
    }
}
