/*
 * Moves an object by a share of the remaining distance in each update, so it starts fast and slows
 * down. Begin reuses the spring already on the object, and arrival snaps to the target, disables
 * the component and runs the callback. Stop ends the movement early, without the callback.
 */
using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>Pulls its object to a local position, and disables itself on arrival.</summary>
[ScriptVisible]
public class SpringPanel : Behaviour
{
    public delegate void OnFinished();

    private const float ArrivalDistance = 0.1f;

    /// <summary>The spring whose callback is running.</summary>
    public static SpringPanel? current;

    [Stored] public Vector3 target;
    [Stored] public float strength = 10;
    public OnFinished? onFinished;
    public bool forceStop;

    public Transform Trans => Transform;

    public static SpringPanel Begin(SceneObject go, Vector3 position, float strength)
    {
        // The old callback is dropped here, so a caller has to set its own after Begin returns.
        var spring = go.GetOrAddComponent<SpringPanel>();
        (spring.target, spring.strength, spring.onFinished, spring.forceStop, spring.Enabled) = (position, strength, null, false, true);
        return spring;
    }

    public static void Stop(SceneObject go)
    {
        if (go.GetComponent<SpringPanel>() is { } spring)
            (spring.forceStop, go.Transform.LocalPosition) = (true, spring.target);
    }

    /// <summary>The share of the distance covered in a frame, with one pull per millisecond.</summary>
    public static float SpringLerp(float strength, float deltaTime) =>
        1 - MathF.Pow(1 - Math.Clamp(strength / 1000, 0, 1), MathF.Round(Math.Clamp(deltaTime, 0, 1) * 1000));

    protected override void OnUpdate() => AdvanceTowardsPosition();

    protected virtual void AdvanceTowardsPosition()
    {
        // Set by Stop and cleared by Begin; until then the component stays enabled but does
        // nothing.
        if (forceStop)
            return;
        // At strength 10 and a frame of 16 ms the share is 1 - 0.99^16, about 0.15.
        var place = Vector3.Lerp(Transform.LocalPosition, target, SpringLerp(strength, Application.Clock.UnscaledDelta));
        var arrived = Vector3.Distance(place, target) < ArrivalDistance;
        Transform.LocalPosition = arrived ? target : place;
        if (!arrived)
            return;
        // Disabled before the callback, so that a callback which calls Begin on this object leaves
        // the new spring running.
        Enabled = false;
        current = this;
        try
        {
            onFinished?.Invoke();
        }
        finally
        {
            current = null;
        }
    }
}
