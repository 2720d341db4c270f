/*
 * Runs timers, coroutines, events and a state machine as one chain and checks that a warm frame
 * allocates nothing. A looping timer raises _rounds, the routine posts one event for each round it
 * has not yet told, and the handler raises _heard and toggles the machine. Run drives all four by
 * hand in that order.
 */
using System.Collections;
using SafeCoroutine;
using Utils;
using zr;
using Timer = Utils.Timer;

namespace Kiln.Tests.Foundation;

/// <summary>Timers, routines, events and state machines make no garbage once they are warm.</summary>
public sealed class SteadyFrameTests : GameTest
{
    private const uint Toggle = 1;

    private readonly Machine _machine = new();
    private int _heard;
    private int _rounds;

    /// <summary>A timer makes a routine post an event, whose handler changes the state of a machine.</summary>
    [Fact]
    public void Timers_routines_events_and_states_run_together_and_allocate_nothing()
    {
        var on = new Machine.State(1, _machine);
        var off = new Machine.State(2, _machine);
        on.AddTransition(Toggle, off);
        off.AddTransition(Toggle, on);
        _machine.SetCurState(on);
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SERVER_TIME_CHANGED, _ =>
        {
            _heard++;
            _machine.React(Toggle);
        });
        _ = new Timer(100, true, float.PositiveInfinity, (float _) => _rounds++);
        // These timers outlive the test's 36 s by far, so they add interval callbacks to the load
        // without ever ending.
        for (var i = 0; i < 50; i++)
            _ = new Timer(1e9f, false, 10, (float _) => { });
        CoroutineManager.StartCoroutine(PostWhenTimerRanOut());

        // The first 200 frames are the warm-up and stay outside the measurement.
        Run(200);
        Assert.Equal(0, Allocated(() => Run(200), runs: 5));
        // There are 1200 frames of 30 ms. A round of 100 ms takes four of them, and the 20 ms left
        // over are not carried on, so 1200 / 4 = 300.
        Assert.Equal(300, _rounds);
        Assert.InRange(_heard, _rounds - 2, _rounds);
        Assert.Equal(_heard % 2 == 0 ? on : off, _machine.GetCurState());
    }

    private IEnumerator PostWhenTimerRanOut()
    {
        var seen = 0;
        // One wait object serves all rounds, as a new one in the loop would be garbage each time.
        var moreToTell = new WaitForCondition(() => seen < _rounds);
        while (true)
        {
            yield return moreToTell;
            seen++;
            ClientEventMgr.Instance.PostEvent(ClientEvent.CE_SERVER_TIME_CHANGED, null);
        }
    }

    private void Run(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            App.Step(0.03f);
            TimerManager.GetInstance().Update();
            CoroutineManager.Update(Hearth.Application.Clock.Delta);
            ClientEventMgr.Instance.UpdateMsgPump();
            _machine.Update();
        }
    }
}
