/*
 * Runs small trees tick by tick and compares the order of notes. Each App.Step ticks the tree
 * once, and Scripted leaves note "+" when started, their name when ticked and "." when the tree is
 * over. A tree whose root has finished starts again on the next tick.
 */
namespace Hearth.Tests.Behaviours;

/// <summary>The order in which a tree runs its tasks over several ticks, and how it ends.</summary>
public sealed class TaskTreeTests : EngineTest
{
    [Fact]
    public void A_running_task_goes_on_a_disabled_one_is_skipped_and_the_end_is_told_once()
    {
        var holder = new SceneObject("tree");
        holder.AddComponent<TaskTree>().Root = new SequenceTask
        {
            Children = [new Scripted(Notes, "S") { TaskName = "a" },
                new Scripted(Notes, "F") { Disabled = true }, new Scripted(Notes, "RS") { TaskName = "b" }],
        };

        for (var i = 0; i < 3; i++)
            App.Step(0.1f);
        // Tick one leaves b running, tick two goes straight back to b, which succeeds, and tick
        // three starts over with a.
        Assert.Equal("a+ a b+ b b a+ a b+ b", TakeNotes());

        EngineObject.Destroy(holder);
        // Switching off what is already being destroyed must not tell the end twice. The disabled
        // task, which has no name, is told too.
        holder.SetActive(false);
        App.Step(0.1f);
        Assert.Equal(["a.", ".", "b."], Notes);
    }

    [Fact]
    public void A_failure_breaks_off_what_runs_beside_it()
    {
        new SceneObject("tree").AddComponent<TaskTree>().Root = new ParallelTask
        {
            Children =
            [
                new Scripted(Notes, "R") { TaskName = "a" },
                new InverterTask { Child = new UntilSuccessTask { Child = new Scripted(Notes, "FS") { TaskName = "b" } } },
            ],
        };

        for (var i = 0; i < 3; i++)
            App.Step(0.1f);
        // In tick two b succeeds, the inverter makes that a failure, and the parallel task ends a
        // as well. Hence "a+" in tick three.
        Assert.Equal("a+ a b+ b a b+ b a+ a b+ b", TakeNotes());
    }

    /// <summary>Returns a series of statuses over and over, given by their first letters.</summary>
    private sealed class Scripted(List<string> log, string answers) : ActionTask
    {
        /// <summary>
        /// Not reset when the task starts again, so the answers run on across restarts.
        /// </summary>
        private int _ticks;

        protected internal override void OnTreeComplete() => log.Add(TaskName + ".");

        protected override void OnStarted() => log.Add(TaskName + "+");

        protected override TreeTaskStatus OnTick()
        {
            log.Add(TaskName);
            // The place of a letter in "IFSR" is the number of the status, so the string must keep
            // the order of the enum.
            return (TreeTaskStatus)"IFSR".IndexOf(answers[_ticks++ % answers.Length]);
        }
    }
}
