/*
 * Starts a second scene change before the first has finished and checks that the later wish wins.
 * Both tests register scene assets, add a SceneLoader to the loader's object, and then step the
 * application until the asynchronous load reports that it is done. Switch passes each request to
 * the shared SceneHelp instance.
 */
using Hearth;
using Kiln.Tests.Resources;
using zr;
using zr.ui.wui;

namespace Kiln.Tests.Scenes;

/// <summary>A change of scene that is overtaken by another.</summary>
public sealed class SceneSwitchTests : AssetWorld
{
    [Fact]
    public void Turning_back_while_the_world_loads_ends_at_the_login()
    {
        foreach (var name in new[] { GlobalConst.LoginScene, "Hill" })
            Add($"Assets/Res/L_Map/Scenes/{name}.scn", AssetKind.Scene, "{}");
        Start();
        Loader.SceneObject.AddComponent<SceneLoader>();
        Switch(GlobalConst.LoginScene);
        StepUntil(() => Game.Instance.GetLoadAsyncOp() is { Done: true });
        SceneHelp.Instance.IsSwitchingScene = false;

        Switch("Hill");
        // A single step leaves the change to "Hill" under way, so the next call interrupts it
        // instead of following it.
        App.Step(0.01f);
        Switch(GlobalConst.LoginScene);
        StepUntil(() => Game.Instance.GetLoadAsyncOp() is { Done: true });
        Assert.Equal(GlobalConst.LoginScene, SceneHelp.loadedLevelName);
    }

    [Fact]
    public void A_question_about_a_download_closes_when_another_scene_is_wanted()
    {
        // "Hill" is deliberately not added, so asking for it brings up the message box.
        Add($"Assets/Res/L_Map/Scenes/{GlobalConst.LoginScene}.scn", AssetKind.Scene, "{}");
        Start();
        var box = new SceneObject("box").AddComponent<MessageBoxUI>();
        // One label serves for all three texts, since the test looks only at whether the box is
        // open.
        box.message = box.OkButtonText = box.CancelButtonText = box.SceneObject.AddComponent<Label>();
        box.Close();
        UIManager.Instance.LoadingWindow = new UILoadingWindow { MessageBox = box };
        Loader.SceneObject.AddComponent<SceneLoader>();
        Switch("Hill");
        StepUntil(() => box.SceneObject.ActiveSelf);

        Switch(GlobalConst.LoginScene);
        StepUntil(() => Game.Instance.GetLoadAsyncOp() is { Done: true });
        Assert.False(box.SceneObject.ActiveSelf);
    }

    private static void Switch(string scene) => SceneHelp.Instance.SwitchPreposeScene(scene, false);
}
