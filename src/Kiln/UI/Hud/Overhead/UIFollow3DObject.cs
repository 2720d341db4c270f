/*
 * Moves its own transform in late update to the followed actor's position plus an offset; the
 * actor is held weakly, and without a live one the transform stays put.
 */
using System.Numerics;
using Hearth;

/// <summary>Keeps its own object of the interface above an actor.</summary>
[ScriptVisible]
[LateOrder(HudPlacement.LateOrder)]
public class UIFollow3DObject : Behaviour
{
    private WeakRef<Actor>? _target;
    private Vector3 _offset;

    public void SetFollowObject(Actor? target, Vector3 offset3D) => (_target, _offset) = (new WeakRef<Actor>(target), offset3D);

    protected override void OnLateUpdate()
    {
        if (_target?.Target?.transform is { } followed && followed.IsAlive())
            Transform.Follow(followed.Position + _offset);
    }
}
