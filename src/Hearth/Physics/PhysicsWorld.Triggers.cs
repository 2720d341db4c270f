/*
 * Finds the colliders that overlap in each step and tells the components on both objects when an
 * overlap begins, lasts or ends. Step gathers the pairs around each body into _found, stamping
 * those already in _inside with the step's number. FindLeft then takes out the pairs with an older
 * stamp, and only after that do callbacks run. Callbacks may therefore remove bodies or colliders:
 * this changes _bodies and _inside, but not the two lists being walked. Pairs that Remove or
 * ForgetPairs drop from _inside do not reach _left, so they report no exit.
 */
namespace Hearth;

public sealed partial class PhysicsWorld
{
    /// <summary>Two colliders that overlap; the one with the smaller id comes first.</summary>
    private readonly record struct Pair(Collider A, Collider B)
    {
        /// <summary>
        /// Both orders give one key: ids 7 and 3 become (3, 7) whichever collider finds the other.
        /// </summary>
        public static Pair Of(Collider a, Collider b) => a.InstanceId < b.InstanceId ? new Pair(a, b) : new Pair(b, a);

        public bool IsUsable => A.IsUsable && B.IsUsable;
    }

    private readonly List<Body> _bodies = [];
    /// <summary>
    /// This list and _near are refilled during FindPairs and mean nothing outside it.
    /// </summary>
    private readonly List<Collider> _ownColliders = [];
    private readonly List<Collider> _near = [];

    /// <summary>Overlapping pairs, each with the last step in which it was found.</summary>
    private readonly Dictionary<Pair, int> _inside = [];
    private readonly List<Pair> _found = [];
    private readonly List<Pair> _left = [];
    private int _step;

    internal void Add(Body body) => _bodies.Add(body);

    internal void Remove(Body body)
    {
        _bodies.Remove(body);
        // A Dictionary allows removal while its keys are enumerated; adding a pair here would
        // throw.
        foreach (var pair in _inside.Keys)
        {
            if (!HasBody(pair.A) && !HasBody(pair.B))
                _inside.Remove(pair);
        }
    }

    /// <summary>Runs one step of fixed length, with the triggers' callbacks.</summary>
    internal void Step()
    {
        _step++;
        // Without this, the search would use the old boxes of colliders that have moved.
        PlaceMoved();
        _found.Clear();
        foreach (var body in _bodies)
            FindPairs(body.SceneObject);
        FindLeft();

        foreach (var pair in _left)
            Tell(pair, static (component, other) => component.OnTriggerLeft(other));
        foreach (var pair in _found)
        {
            // Earlier callbacks may have removed the body or a collider.
            if (!pair.IsUsable || (!HasBody(pair.A) && !HasBody(pair.B)))
                continue;
            // A pair first found in step 7 is added here and reports entering. In step 8 NoteFound
            // stamps it 8, TryAdd fails, and it only stays. If step 9 does not find it, its stamp
            // 8 differs from 9 and it has left.
            if (_inside.TryAdd(pair, _step))
                Tell(pair, static (component, other) => component.OnTriggerEntered(other));
            Tell(pair, static (component, other) => component.OnTriggerStays(other));
        }
    }

    private static bool HasBody(Collider collider) => collider.GetComponent<Body>() is { IsRunning: true };

    private void FindPairs(SceneObject item)
    {
        _ownColliders.Clear();
        item.GetComponents(_ownColliders);
        foreach (var own in _ownColliders)
        {
            if (!own.IsRunning)
                continue;
            _near.Clear();
            foreach (var tree in _trees)
                tree?.Find(own.PlacedBounds, _near);
            foreach (var other in _near)
            {
                // The cheap checks come first; they also reject the collider itself, which its own
                // box may find.
                if (MayReport(own, other) && own.Overlaps(other))
                    NoteFound(Pair.Of(own, other));
            }
        }
    }

    /// <summary>Two bodies find each other twice; only the older collider reports the pair.</summary>
    private static bool MayReport(Collider own, Collider other) =>
        (own.IsTrigger || other.IsTrigger) && own.SceneObject != other.SceneObject &&
        (own.InstanceId < other.InstanceId || !HasBody(other));

    private void NoteFound(Pair pair)
    {
        // A new pair goes only into _found. Adding it to _inside here would make TryAdd in Step
        // fail and lose its entry callback.
        _found.Add(pair);
        if (_inside.ContainsKey(pair))
            _inside[pair] = _step;
    }

    private void FindLeft()
    {
        _left.Clear();
        foreach (var (pair, step) in _inside)
        {
            if (step != _step)
                _left.Add(pair);
        }
        foreach (var pair in _left)
            _inside.Remove(pair);
    }

    /// <summary>Forgets a collider's pairs. Colliders disabled or destroyed inside a trigger report no exit.</summary>
    private void ForgetPairs(Collider collider)
    {
        foreach (var pair in _inside.Keys)
        {
            if (pair.A == collider || pair.B == collider)
                _inside.Remove(pair);
        }
    }

    private static void Tell(Pair pair, Action<Component, Collider> tell)
    {
        Tell(pair, pair.A.SceneObject, pair.B, tell);
        Tell(pair, pair.B.SceneObject, pair.A, tell);
    }

    private static void Tell(Pair pair, SceneObject item, Collider other, Action<Component, Collider> tell)
    {
        // Count and usability are read again before each component, because a callback may change
        // them.
        for (var i = 0; i < item.Components.Count && pair.IsUsable; i++)
        {
            var component = item.Components[i];
            if (component.IsCreated && component.Class.Has(Callback.Triggers))
                Guard.Run(tell, component, other);
        }
    }
}
