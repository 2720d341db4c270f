/*
 * Looks through the client's input, windows, bars, target, clock and scene for traces of a deed
 * that should be over. Check reads them all in one moment without stepping the game, so it has to
 * be called when the hero is already at rest; a fade or a bar still running counts as a fault.
 */
using Hearth;
using Kiln.Harness;
using zr;
using zr.ui.wui;

namespace Kiln.Chance.Questions;

/// <summary>Whether something is left over from what has ended: a dark screen, a mark on the ground, keys that are off.</summary>
internal static class Remains
{
    public static void Check(WorldGame game)
    {
        Fault.Unless(GameInput.Instance.GetEnableInput() && GameInput.Instance.AcceptInput, "input off", Glance.At(game));
        Fault.Unless(game.Find("ScreenFade") is null && game.Find("UIWaitScreenWindow") is null, "dark screen", Glance.At(game));
        // A missing panel or CanvasGroup gives null, which is not 1 and so fails like a faded one.
        Fault.Unless(game.Find(GlobalConfig.MainPanel + "/Display")?.GetComponent<CanvasGroup>()?.Alpha == 1, "no main display", Glance.At(game));
        // The mecha form has buttons of its own.
        Fault.Unless(game.Find(game.Player.IsMechaShift ? "SkillBar/16" : "SkillBar/1") is not null, "no skill bar", Glance.At(game));
        // Without a task to show, or in an instance, a missing card is no fault.
        var hasTasks = !SceneHelp.Instance.IsInInstance && TaskManager.Instance.VisibleOnBarTasks.Count > 0;
        Fault.Unless(!hasTasks || game.Find("TaskBar/TaskName") is not null, "no task card", Glance.At(game));
        Fault.Unless(game.Find("UseBar") is null, "a bar runs", Glance.At(game));
        // Having no target passes; only a destroyed one that is still selected fails.
        Fault.Unless(game.Player.CurSelectActor is not { IsDestroy: true }, "a target that is gone", Glance.At(game));
        Fault.Unless(UIManager.Instance.GetWindow("UIHudActorWindow")?.GetCanvas()?.Enabled == true, "names hidden", Glance.At(game));
        Fault.Unless(CullManager.Instance.IsEnabled, "everybody is shown", Glance.At(game));
        Fault.Unless(Application.Clock.Scale == 1, "slow motion", $"{Application.Clock.Scale}");
        Fault.Unless(!WorldGame.Shown<Transform>().Any(IsMark), "a mark on the ground", Glance.At(game));
    }

    /// <summary>
    /// Compares only the beginning, so a copy whose name has something appended is found too.
    /// </summary>
    private static bool IsMark(Transform part) => part.Name.StartsWith(Path.GetFileNameWithoutExtension(ResPath.EFFECT_CLICKARROW));
}
