/*
 * Covers three kinds of event bus: the shared ClientEventMgr, the generic ClientEventManager and
 * separate EventCtrl objects. Handlers write to one list of calls, whose order is then compared.
 * FireEvent calls handlers at once, while PostEvent queues a message until UpdateMsgPump runs. The
 * buses differ in what a handler may do during its own event, so one cannot simply stand in for
 * another.
 */
using ClientEventType.wui;
using zr;

namespace Kiln.Tests.Foundation;

/// <summary>Which handlers an event calls, and in what order, even if some are added, removed or fail meanwhile.</summary>
public sealed class EventTests : GameTest
{
    private const int Id = 44;

    private readonly ClientEventMgr _bus = ClientEventMgr.Instance;
    private readonly List<string> _calls = [];

    [Fact]
    public void Handlers_may_subscribe_and_unsubscribe_while_an_event_fires()
    {
        ClientEventMgr.ClientEventFunc late = _ => _calls.Add("late");
        // Assigned first so that the lambda can refer to itself when it unsubscribes.
        ClientEventMgr.ClientEventFunc once = null!;
        once = _ =>
        {
            _calls.Add("once");
            _bus.UnsubscribeClientEvent(Id, once);
            _bus.SubscribeClientEvent(Id, late);
        };
        _bus.SubscribeClientEvent(Id, once);
        _bus.SubscribeClientEvent(Id, Named);
        // The second subscription of the same handler has no effect: "named 1" is recorded once.
        _bus.SubscribeClientEvent(Id, Named);

        _bus.FireEvent(Id, new CEventBaseArgs(1));
        _bus.FireEvent(Id, null);

        // The first event still reaches Named after "once" has removed itself, but not "late",
        // which was added during it. The second event calls Named and then "late".
        Assert.Equal(["once", "named 1", "named ", "late"], _calls);
    }

    [Fact]
    public void The_pump_fires_events_posted_meanwhile_too_and_then_reports_the_end()
    {
        _bus.SubscribeClientEvent(1, _ =>
        {
            _calls.Add("a");
            // Posted while the pump runs, yet handled in the same run, after event 2 which was
            // already waiting.
            _bus.PostEvent(3, null);
        });
        _bus.SubscribeClientEvent(2, _ => _calls.Add("b"));
        _bus.SubscribeClientEvent(3, _ => _calls.Add("c"));
        _bus.SubscribeClientEvent(ClientEvent.CE_POST_EVENT_ALL_FIRED, arg => _calls.Add("done" + arg));

        // A pump with nothing queued does not report the end, or "done" would already be in the
        // list below.
        _bus.UpdateMsgPump();
        _bus.PostEvent(1, null);
        _bus.PostEvent(2, null);
        Assert.Empty(_calls);
        _bus.UpdateMsgPump();

        Assert.Equal(["a", "b", "c", "done"], _calls);
    }

    [Fact]
    public void A_message_whose_handler_fails_does_not_hold_back_the_next()
    {
        _bus.SubscribeClientEvent(1, _ => throw new InvalidOperationException());
        _bus.SubscribeClientEvent(2, _ => _calls.Add("b"));
        _bus.PostEvent(1, null);
        _bus.PostEvent(2, null);

        // The exception leaves the pump, but the failed message is already off the queue, so the
        // next run continues with event 2.
        Assert.Throws<InvalidOperationException>(_bus.UpdateMsgPump);
        _bus.UpdateMsgPump();

        Assert.Equal(["b"], _calls);
    }

    [Fact]
    public void The_generic_bus_fails_if_a_handler_unsubscribes_during_its_event()
    {
        var bus = ClientEventManager<UICoreEvent>.Instance;
        ClientEventManager<UICoreEvent>.ClientEventFunc leaving = null!;
        leaving = _ => bus.UnsubscribeClientEvent(UICoreEvent.LEVEL_CHANGE, leaving);
        bus.SubscribeClientEvent(UICoreEvent.LEVEL_CHANGE, leaving);
        bus.SubscribeClientEvent(UICoreEvent.LEVEL_CHANGE, _ => _calls.Add("never"));

        // Unlike ClientEventMgr, this bus does not tolerate a change to its handlers while they
        // are being called. The exception comes before the second handler's turn.
        Assert.Throws<InvalidOperationException>(() => bus.FireEvent(UICoreEvent.LEVEL_CHANGE, null));
        Assert.Empty(_calls);
    }

    [Fact]
    public void Buses_with_the_same_ids_stay_separate()
    {
        ClientEventManager<ClientEvent>.Instance.SubscribeClientEvent(ClientEvent.EC_ACTOR_HP_CHANGE, _ => _calls.Add("generic"));
        var own = new EventCtrl();
        own.SubscribeEvent((int)ClientEvent.EC_ACTOR_HP_CHANGE, _ => _calls.Add("own"));

        _bus.FireEvent(ClientEvent.EC_ACTOR_HP_CHANGE, null);
        Assert.Empty(_calls);
        own.FireEvent((int)ClientEvent.EC_ACTOR_HP_CHANGE, null);
        // Removes the handlers of this id, so the event fired next adds nothing to the list.
        own.UnSubscribeAllEvent((int)ClientEvent.EC_ACTOR_HP_CHANGE);
        own.FireEvent((int)ClientEvent.EC_ACTOR_HP_CHANGE, null);
        Assert.Equal(["own"], _calls);
    }

    private void Named(CEventBaseArgs? arg) => _calls.Add("named " + arg?.arg);
}
