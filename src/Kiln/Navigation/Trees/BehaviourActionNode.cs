/*
 * Paces one named call to the employee and remembers between runs when it was last made. Run makes
 * the call through Execute once it is due, answers Running through Wait while the interval lasts,
 * and ends with a Success that makes the action due again. Without a positive interval it returns
 * the action's own result. Reset hands the node to another employee and starts the timing afresh.
 */
using Hearth;
using Newtonsoft.Json.Linq;
using static BehaviourTree.BehaviourReturnCode;

namespace BehaviourTree;

/// <summary>Makes the employee perform an action. A node with an interval then returns Running until the interval has passed.</summary>
public class BehaviourActionNode : BehaviourWithParametersNode
{
    private readonly string _action;
    private readonly BehaviourNode? _whileWaiting;
    private readonly (float From, float To) _intervalBounds;
    private readonly float _firstInterval;
    private readonly float _firstDelay;

    private float _interval;
    private float _startTime;
    private float _lastExecutionTime;
    private bool _isDue = true;

    public BehaviourActionNode(JObject options, IBehaviourEmployee? employee) : base(employee)
    {
        _action = Option(options, "action");
        _whileWaiting = Child(options, "intervalaction", employee);
        _intervalBounds = Bounds(Option(options, "interval")) ?? default;
        _interval = _firstInterval = Draw(Option(options, "interval"));
        // Drawn after the interval, which is its upper bound, and kept by Reset.
        _firstDelay = Option(options, "randomfirst") == "true" ? Application.Random.Range(0, _interval) : 0;
        ParseParamters(options);
    }

    public override void Reset(IBehaviourEmployee? employee)
    {
        base.Reset(employee);
        (_interval, _startTime, _lastExecutionTime, _isDue) = (_firstInterval, 0, 0, true);
        _whileWaiting?.Reset(employee);
    }

    public override BehaviourReturnCode Run()
    {
        var now = Application.Clock.Time;
        if (_startTime <= 0)
            _startTime = now;

        if (_isDue)
        {
            if (now - _startTime < _firstDelay)
                return Wait();

            Execute(now);
            if (_interval <= 0)
                return mReturnCode;
        }

        // A failed action is retried at once.
        _isDue = mReturnCode == Failure;
        // With interval 3 and a success at 10, runs before 13 return Running; the first from 13 on
        // returns Success without acting, and the next one acts again.
        if (now - _lastExecutionTime < _interval)
            return Wait();

        _isDue = true;
        return Success;
    }

    private void Execute(float now)
    {
        // Without an action or an employee this counts as a success, so the node is then a mere
        // timer.
        mReturnCode = _action.Length == 0 || mEmployee == null ? Success : mEmployee.RunAction(_action, PackInvokeParamters(0));
        _lastExecutionTime = now;
        // A plain "3" leaves the bounds at 0 and the interval fixed; "2~4" draws anew after each
        // call.
        if (_intervalBounds.To > 0)
            _interval = Application.Random.Range(_intervalBounds.From, _intervalBounds.To);
    }

    private BehaviourReturnCode Wait()
    {
        _whileWaiting?.Run();
        return Running;
    }
}
