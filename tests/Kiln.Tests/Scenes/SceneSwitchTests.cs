using Hearth;
using Kiln.Tests.Resources;
using zr;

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
        App.Step(0.01f);
        Switch(GlobalConst.LoginScene);
        StepUntil(() => Game.Instance.GetLoadAsyncOp() is { Done: true });
        Assert.Equal(GlobalConst.LoginScene, SceneHelp.loadedLevelName);
    }

    private static void Switch(string scene) => SceneHelp.Instance.SwitchPreposeScene(scene, false);
}
