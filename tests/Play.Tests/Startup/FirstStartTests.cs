/*
 * Takes the program from an empty player folder into the running game and checks what later starts
 * fetch or ask. Each test sets the world folder first, then steps the program until a condition
 * holds. Starts within a test share one player folder, so each builds on what the last one left,
 * and files are changed only between EndProgram and the next start. Line.Requests shows what was
 * fetched.
 */
using Hearth;
using Kiln.Harness;
using KilnFirstPass;
using zr;
using zr.ui.wui;

namespace Kiln.Play.Tests.Startup;

/// <summary>From an empty player folder into the game, with the sample world itself.</summary>
public sealed class FirstStartTests : StartupTest
{
    private const string LoginWindow = "L_UI/Widget/Preset/UIQuickLoginWindow.template";

    /// <summary>
    /// The window is looked up only once the game is initialised, so this can be polled from the
    /// first step.
    /// </summary>
    private static bool IsAtLogin => Game.Instance.mIsInited && UIManager.Instance.GetWindow("UIQuickLoginWindow") is not null;

    [Fact]
    public void A_fresh_folder_becomes_a_running_game_and_later_starts_fetch_only_what_is_damaged()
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

        string[] damaged = [Damage("DefaultRes.template"), Damage(LoginWindow), Damage("L_UI/Widget/Preset/UIRoot.template")];
        Line.Requests.Clear();
        StartProgram();
        StepUntil(() => IsAtLogin);
        // Both sides are sorted because the order of downloads does not matter. An extra, missing
        // or repeated fetch fails, and so does a new fetch of the list, 0.pak.
        Assert.Equal(damaged.Order(), Line.Requests.Where(path => path.EndsWith(".pak")).Select(Path.GetFileName).Order());
        Assert.Empty(Questions);
        EndProgram();

        // Nothing works without these two bundles, so the player is asked if they do not arrive.
        Line.Faults.Add(new Fault(Damage("DefaultRes.template"), FaultKind.Status, 404, Times: 4));
        // Damage spoils the file and returns its name, which then serves as the fault's pattern.
        // After four refusals the bundle comes through.
        Line.Faults.Add(new Fault(Damage(LoginWindow), FaultKind.Status, 404, Times: 4));
        StartProgram();
        // Stands for a language that has no texts for the start.
        OnQuestion = () => LocalizeManager.Instance.Localize = null;
        Button? retry = null;
        // The start asks through Questions, but the game shows a button of its own, which has to
        // be found and clicked here.
        StepUntil(() => (retry = WorldGame.Shown<Button>().FirstOrDefault(IsRetry)) is not null && Game.Instance.mIsInited);
        Assert.Equal([new EnglishLocalize().InitSceneFailed], Questions.Distinct());
        retry!.Clicked.Invoke();
        StepUntil(() => IsAtLogin);
    }

    [Fact]
    public void Without_room_for_its_tables_a_start_asks_until_there_is_some()
    {
        Settings.Server.WorldFolder = PackedWorld.Folder;
        StartProgram();
        StepUntil(() => Game.Instance.mIsInited);
        var databases = Directory.GetFiles(Path.Join(Player, "DB"));
        Assert.Equal(2, databases.Length);
        EndProgram();

        var archive = Path.Join(Player, "doc", "Resources", "x_cf.uass");
        File.Delete(archive);
        AssertAsksForRoom(archive + ".new");
        // The first call covers a missing archive, this one an archive that has to be replaced.
        File.WriteAllText(archive, "of an older version");
        AssertAsksForRoom(archive + ".new");
        foreach (var database in databases)
            AssertAsksForRoom(database);
    }

    [Fact]
    public void The_skill_editors_scene_leads_into_the_game()
    {
        Settings.Server.WorldFolder = PackedWorld.Folder;
        OpenProgram();
        new SceneObject("Editor").AddComponent<SkillEditorLoader>();
        StepUntil(() => Game.Instance.mIsInited);
        Assert.Null(NewInitSceneLoader.Instance);
        Assert.Equal(GlobalConst.DefaultTestScene, Application.Scenes.Active.Name);
    }

    /// <summary>Starts while nothing can be written to the file, also after the first question.</summary>
    private void AssertAsksForRoom(string file)
    {
        Questions.Clear();
        OnQuestion = () =>
        {
            File.Delete(file);
            // The question being answered is already in the list. At the first the count is 1 and
            // the link returns, so the start fails again; at the second it is 2 and the file stays
            // free. That makes exactly two questions.
            if (Questions.Count == 1)
                File.CreateSymbolicLink(file, "/dev/full");
        };
        File.CreateSymbolicLink(file, "/dev/full");
        StartProgram();
        StepUntil(() => Game.Instance.mIsInited);
        Assert.Equal(Enumerable.Repeat(new EnglishLocalize().InitSceneLackStorage, 2), Questions);
        Assert.NotEmpty(DBManager.Instance.QuerySqliteTable<string>("data", "data_goods"));
        Assert.NotEmpty(DBManager.Instance.QuerySqliteTable<string>("goods_name", "goods_name_index"));
        EndProgram();
    }

    private static bool IsRetry(Button button) => button.GetComponentInChildren<Label>()?.Text == new EnglishLocalize().BtnRetry;

    /// <summary>Flips a byte in the downloaded bundle of an asset.</summary>
    /// <returns>The file's name.</returns>
    private string Damage(string asset)
    {
        var name = CommonTool.GetMD5(System.Text.Encoding.UTF8.GetBytes("Assets/Res/" + asset)) + ".pak";
        var bytes = File.ReadAllBytes(Path.Join(Player, name));
        // The length stays the same, so only a check of the content can find the damage. A second
        // call without a fetch in between would restore the byte.
        bytes[^2] ^= 0xFF;
        File.WriteAllBytes(Path.Join(Player, name), bytes);
        return name;
    }
}
