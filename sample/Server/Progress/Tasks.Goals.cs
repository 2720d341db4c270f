using Net;
using zr;

namespace Kiln.Sample.Server;

/// <summary>Counts the deeds that tasks ask for.</summary>
public sealed partial class Tasks
{
    /// <summary>Counts a deed for each task whose current step asks for it.</summary>
    public void Count(Player player, string goal, uint subject)
    {
        foreach (var task in Asking(player, goal, subject))
            CountOne(player, task);
    }

    /// <summary>Counts a won instance, also for a task that the player has yet to accept: a friend may have led him away from the talk.</summary>
    /// <param name="send">Hands over a reward, as a letter if the bag is full.</param>
    public void CountWin(Player player, uint instance, Action<Player, Gift[]> send)
    {
        // In the same talk he hands in the task before.
        foreach (var task in HeldBy(player).FindAll(task => task.state == TaskState.Fulfilled && BeginsWithWin(_rows[task.id].Next)))
            Finish(player, task, send);
        foreach (var task in HeldBy(player).FindAll(task => task.state == TaskState.Offered && BeginsWithWin(task.id)))
            Begin(player, task);
        Count(player, TaskStep.Win, instance);

        bool BeginsWithWin(uint id) => _rows.GetValueOrDefault(id)?.Steps is [{ Goal: TaskStep.Win } step, ..] && step.Subject == instance;
    }

    /// <summary>Counts a deed that only the client sees, such as a talk or the use of a thing.</summary>
    /// <returns>An error code, or 0.</returns>
    public ushort Report(Player player, string goal, uint subject)
    {
        if (goal is not (TaskStep.Talk or TaskStep.Interact or TaskStep.Auto) || Asking(player, goal, subject) is not [var task, ..])
            return ErrorCode.ERR_BAD_REQUEST;

        var where = StepOf(task).Where;
        var isThere = goal switch
        {
            TaskStep.Talk => _people.IsNear(player, where),
            TaskStep.Interact => _people.IsNearAny(player, where.Instance, subject),
            _ => true,
        };
        if (!isThere)
            return ErrorCode.ERR_MWAR_POS_ERROR;

        CountOne(player, task);
        return 0;
    }

    /// <summary>Whether the player stands near a person who has something to say about one of his tasks.</summary>
    public bool IsSpokenTo(Player player)
    {
        foreach (var task in HeldBy(player))
        {
            if (SpeakerOf(task) is { } person && _people.IsNear(player, person))
                return true;
        }
        return false;
    }

    private Person? SpeakerOf(PkgTaskInfo task) => task.state switch
    {
        TaskState.Offered => _rows[task.id].Giver,
        TaskState.Running when StepOf(task) is { Goal: TaskStep.Talk } step => step.Where,
        TaskState.Fulfilled => _rows[task.id].Taker,
        _ => null,
    };

    private TaskStep StepOf(PkgTaskInfo task) => _rows[task.id].Steps[task.step - 1];

    private List<PkgTaskInfo> Asking(Player player, string goal, uint subject) =>
        HeldBy(player).FindAll(task => task.state == TaskState.Running && StepOf(task) is var step && step.Goal == goal && step.Subject == subject);

    private void CountKill(Unit victim)
    {
        if (victim is not Beast beast)
            return;

        foreach (var player in beast.Victors)
            Count(player, TaskStep.Kill, beast.Actor.Id);
    }

    /// <summary>Counts the player's map as entered: on arrival, and when a step begins while he is already there.</summary>
    private void CountPlace(Player player)
    {
        if (player.IsPresent)
            Count(player, TaskStep.Enter, player.Map!.Instance.Id);
    }

    private void CountOne(Player player, PkgTaskInfo task)
    {
        var row = _rows[task.id];
        var progress = task.value[0] + 1;
        if (progress < StepOf(task).Aim)
        {
            SetProgress(player, task, progress);
            player.Send(new S2CTaskValue { id = task.id, value = { progress } });
        }
        else if (task.step < row.Steps.Length)
        {
            Tell(player, task, TaskState.Running, task.step + 1);
            CountPlace(player);
        }
        else if (!row.EndsByItself || !Finish(player, task))
        {
            Tell(player, task, TaskState.Fulfilled, task.step);
        }
    }
}
