using Kiln.Harness;
using zr;

namespace Kiln.Play.Tests.Story;

/// <summary>Plays the story with nothing but what the screen offers: the task bar, the dialogues and the skill buttons.</summary>
internal sealed class Newcomer(WorldGame game)
{
    public const string Card = "TaskBar/TaskName", Dialog = "UIDialogWindow/Words";

    /// <summary>Seconds of game time that one task may take.</summary>
    private const float Patience = 300;

    /// <summary>The four skills, then the plain attack.</summary>
    private static readonly uint[] _slots = [2, 3, 4, 5, 1];

    private int _blows;

    public static zr.Task? MainTask => TaskManager.Instance.VisibleMainTasks.FirstOrDefault();

    private static float Now => Hearth.Application.Clock.Time;

    /// <summary>Until that task has been handed in.</summary>
    public void PlayThrough(uint lastTask) => PlayUntil(() => TaskHelper.MainTaskIsPassed(lastTask));

    public void PlayUntil(Func<bool> done)
    {
        var (task, since) = (0u, Now);
        while (!done())
        {
            if (MainTask is { } held && held.Define.Id != task)
                (task, since) = (held.Define.Id, Now);
            if (Now - since > Patience)
                Assert.Fail($"stuck in task {task} on map {SceneHelp.Instance.CurSceneID}: {game.Read("TaskBar/Next")}, {game.Read("TaskBar/Hint")}");
            DoTheNextThing();
        }
    }

    public void LogOutAndIn()
    {
        Game.Instance.Relogin();
        game.StepUntil(() => game.IsAtLogin, "is at the login");
        game.LogIn();
        game.EnterWorld();
        game.StepUntilInPlay();
    }

    private void DoTheNextThing()
    {
        if (!game.IsInPlay || TargetPathManager.Instance.IsNavigating || game.Player.IsInInteraction())
            game.Step(0.2f);
        else if (game.Find(Dialog) != null)
            game.Click("UIDialogWindow/Anywhere");
        else if (InstanceManager.Instance.IsAutoFighting && MainTask is { IsInProgress: true, CurrentStep.IsFight: true })
            Strike();
        else
            TapTheTask();
    }

    private void Strike()
    {
        if (game.Find($"SkillBar/{_slots[_blows++ % _slots.Length]}") is { } button)
            game.Click(game.ScreenPointOf(button));
        game.Step(0.2f);
    }

    private void TapTheTask()
    {
        if (game.Find(Card) is { } card)
            game.Click(game.ScreenPointOf(card));
        game.Step(0.5f);
    }
}
