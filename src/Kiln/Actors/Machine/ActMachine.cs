using Hearth;

namespace zr;

/// <summary>A state machine that refuses an event if a state reacts to it, but not every state below that one.</summary>
[ScriptVisible]
public class ActMachine : Machine
{
    public override bool CanReact(uint fsmEvent)
    {
        var accepted = false;
        for (var state = GetCurState(); state != null; state = state.GetChild())
        {
            var reacts = state.React(fsmEvent) is { } target && target.GetOwner() == state.GetOwner();
            if (accepted && !reacts)
                return false;
            accepted = reacts;
        }
        return accepted;
    }

    public override bool React(uint fsmEvent, params object?[] param) => CanReact(fsmEvent) && base.React(fsmEvent, param);
}
