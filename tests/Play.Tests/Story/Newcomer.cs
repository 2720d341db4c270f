using Kiln.Harness;
using zr;

namespace Kiln.Play.Tests.Story;

/// <summary>Plays the story with nothing but taps on what the screen offers, such as the task bar, the dialogues and the skill buttons.</summary>
internal sealed class Newcomer(WorldGame game)
{
    public const string Card = "TaskBar/TaskName";
    public const string WayIn = "UIInstanceEnterWindow/EnterButton", WayOut = "UIInstanceResultWindow/LeaveButton";

    private const string GetUp = "UIReliveWindow/ReliveButton";

    /// <summary>Seconds of game time that one task may take, with a few falls.</summary>
    private const float Patience = 600;

    /// <summary>Mostly the plain attack, and each skill in turn, ready or not.</summary>
    private static readonly uint[] _slots = [1, 1, 2, 1, 1, 3, 1, 1, 4, 1, 1, 5];

    private int _blows;

    public static zr.Task? MainTask => TaskManager.Instance.VisibleMainTasks.FirstOrDefault();

    public static bool IsInDialog => zr.ui.wui.UIManager.Instance.GetWindow(DialogManager.WindowName) != null;

    /// <summary>Also true for the moment between the end of an interaction and the server's answer.</summary>
    private bool IsHandBusy => game.Read("TaskBar/Hint") == "Hold still for a moment.";

    private static float Now => Hearth.Application.Clock.Time;

    /// <summary>Plays until this task has been handed in.</summary>
    public void PlayThrough(uint lastTask) => PlayUntil(() => TaskHelper.MainTaskIsPassed(lastTask));

    public void PlayUntil(Func<bool> done)
    {
        var (task, since) = (0u, Now);
        while (!done())
        {
            if (MainTask is { } held && held.Define.Id != task)
                (task, since) = (held.Define.Id, Now);
            if (Now - since > Patience)
                Assert.Fail($"stuck in task {task}: {game.Read("TaskBar/Next")}, {game.Read("TaskBar/Hint")} {game.Shot("stuck")}");
            DoTheNextThing();
        }
    }

    private void DoTheNextThing()
    {
        if (!game.IsInPlay || game.Player.IsWalking() || game.Player.IsInInteraction() || IsHandBusy)
            game.Step(0.2f);
        else if (IsInDialog)
            Tap("UIDialogWindow/Words", pause: 0.1f);
        else if (game.Find(WayOut) != null)
            Tap(WayOut, pause: 0.5f);
        else if (game.Player.IsDead())
            Tap(GetUp, pause: 0.5f);
        else if (game.Find(WayIn) != null)
            Tap(WayIn, pause: 0.5f);
        else if (SceneHelp.Instance.IsInInstance)
            FightOn();
        else if (game.Read("TaskBar/Hint") is { } hint && (hint.StartsWith("Strike") || hint.StartsWith("Your hands")))
            Tap($"SkillBar/{_slots[_blows++ % _slots.Length]}", pause: 0.1f);
        else
            Tap(Card, pause: 0.5f);
    }

    private void FightOn()
    {
        if (game.Read("PhaseHint")?.StartsWith("Click") == true)
            Tap("PhaseName", pause: 0);
        game.Step(0.2f);
    }

    /// <summary>Taps where the widget is, as a player would, whatever may lie over it.</summary>
    private void Tap(string widget, float pause)
    {
        if (game.Find(widget) is { } found)
            game.Click(game.ScreenPointOf(found));
        game.Step(pause);
    }
}
