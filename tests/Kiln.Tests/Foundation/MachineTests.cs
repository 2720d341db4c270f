/*
 * Drives the nested Machine and the flat SimpleFSMachine through events and state changes. Make
 * builds states whose enter and exit functions record "+id" and "-id", so one line of text shows
 * the whole order of a transition. In the nested machine an event is offered to the current state
 * and to its children, and a transition has to stay under the same parent.
 */
using Utils;
using zr;

namespace Kiln.Tests.Foundation;

/// <summary>How events move nested and flat state machines.</summary>
public sealed class MachineTests : GameTest
{
    private const uint Go = 5;

    private readonly Machine _machine = new();
    private readonly List<string> _calls = [];

    [Fact]
    public void An_event_moves_each_level_between_states_of_the_same_parent()
    {
        Machine.State a = Make(1), b = Make(2), a1 = Make(11, a), b1 = Make(21, b), b2 = Make(22, b), stranger = Make(31, b);
        a.AddTransition(Go, b);
        // A second transition for the same event does not replace the first: Go still leads to b.
        a.AddTransition(Go, a);
        a.SetChild(a1);
        // The stranger belongs to b while a1 belongs to a, so event 7 moves nothing and React
        // returns false.
        a1.AddTransition(7, stranger);
        b.SetChild(b1);
        b1.AddTransition(Go, b2);
        _machine.SetCurState(a);

        Assert.False(_machine.React(7));
        Assert.False(_machine.CanReact(7));
        Assert.True(_machine.CanReact(Go));
        Assert.True(_machine.React(Go));

        // Setting a enters it and its child a1. Go then leaves a without calling the exit of a1,
        // enters b and its child b1, and the same event goes on to move b1 to b2.
        Assert.Equal("+1 +11 -1 +2 +21 -21 +22", string.Join(' ', _calls));
        Assert.Same(b, _machine.GetCurState());
        Assert.Same(b2, b.GetChild());
        Assert.Same(b, b2.GetParent());
    }

    [Fact]
    public void A_child_changes_under_a_parent_that_stays()
    {
        Machine.State a = Make(1), a1 = Make(11, a), a2 = Make(12, a);
        a.SetChild(a1);
        a1.AddTransition(Go, a2);
        _machine.SetCurState(a);
        Assert.True(_machine.React(Go));
        // The parent has no transition for Go, so it is neither left nor entered again.
        Assert.Equal("+1 +11 -11 +12", string.Join(' ', _calls));
        Assert.Same(a2, a.GetChild());
    }

    [Fact]
    public void Only_the_initial_state_can_be_set_until_a_reset()
    {
        Machine.State a = Make(1), b = Make(2);
        _machine.SetCurState(a);
        // A second call is refused with one error and leaves the current state alone.
        _machine.SetCurState(b);
        Assert.Same(a, _machine.GetCurState());
        Assert.Single(Errors);

        _machine.Reset();
        Assert.Empty(_machine.StateList);
        // After the reset a new state is made for the machine, and SetCurState accepts an initial
        // state again.
        var fresh = Make(3);
        _machine.SetCurState(fresh);
        Assert.Same(fresh, _machine.GetCurState());
    }

    [Fact]
    public void A_flat_machine_changes_by_id()
    {
        var machine = new SimpleFSMachine<int>();
        machine.AddState(1, new SimpleFiniteState<int>(1));
        machine.AddState(2, new SimpleFiniteState<int>(2));
        // Gives the frame a length of 0.1 seconds, which Update then adds to the time spent in
        // state 1.
        App.Step(0.1f);
        machine.SwitchToState(1);
        machine.Update();
        // Switching to the state that is already current does not restart its time, and the
        // unknown id 9 is ignored.
        machine.SwitchToState(1);
        machine.SwitchToState(9);
        Assert.Equal((1, 0.1f), (machine.GetCurrentStateId(), machine.GetCurrentState()!.StatingDuration));
        // A real change starts the time of the new state at zero.
        machine.SwitchToState(2);
        Assert.Equal((2, 0f), (machine.GetCurrentStateId(), machine.GetCurrentState()!.StatingDuration));
    }

    private Machine.State Make(uint id, Machine.State? owner = null)
    {
        var state = new Machine.State(id, _machine, owner);
        state.SetEnterFunction(s => _calls.Add("+" + s.Name));
        state.SetExitFunction(s => _calls.Add("-" + s.Name));
        return state;
    }
}
