using System.Collections;
using Hearth;
using KilnEngine;
using zr;

namespace Kiln;

/// <summary>Adds the console, frame rate and debug window to a game whose settings ask for them.</summary>
internal sealed class DeveloperTools : Behaviour
{
    private const string WindowPath = "Assets/Res/L_UI/Developer/DebugWindow.template";

    /// <summary>Must run before the watchers of the frame rate are added: a search for <see cref="DebugFPS"/> must find the display first.</summary>
    public static void AddTo(SceneObject core)
    {
        MainGame.DebugUI = core.AddComponent<DebugUI>();
        core.AddComponent<DebugFPS>();
        core.AddComponent<DeveloperTools>();
    }

    /// <summary>Runs after the console's own start, which empties its list of processors.</summary>
    protected override void OnStart()
    {
        MainGame.DebugUI!.SubscribeProcessCmd(DebugCommand.OnProcessCmd);
        StartRoutine(LoadWindow());
    }

    protected override void OnUpdate()
    {
        if (!GameInput.Instance.IsFocusOnInputText())
            TestUnit.Instance.Update();
    }

    private static IEnumerator LoadWindow()
    {
        var handle = new TemplateResource();
        yield return MainGame.GlobalComp!.load_template(WindowPath, handle, dont_destroy_on_load: true);
        if (!handle.obj_.IsAlive())
            yield break;

        handle.obj_.KeptAcrossScenes = true;
        MainGame.debugWindow = handle.obj_.GetComponent<DebugWindow>();
    }
}
