/*
 * Moves a figure along a path over the navigation mesh. GoTo fills the corner buffer, and Follow,
 * called once per frame while IsWalking holds, heads for the corner at _next until _next reaches
 * _count. Step keeps the figure on the mesh and its feet on the ground. A derived class that
 * overrides OnStart must call this one, or Animator stays null.
 */
using System.Numerics;

namespace Hearth.Gallery;

/// <summary>Walks along the navigation mesh, around all obstacles, with its feet on the ground.</summary>
internal abstract class Walker : Behaviour
{
    private const float TurnSpeed = 540;

    private readonly Vector3[] _corners = new Vector3[Navigation.MostCorners];
    private int _count;
    private int _next;
    private string _state = "";

    protected Animator Animator { get; private set; } = null!;

    protected bool IsWalking => _next < _count;

    protected override void OnStart()
    {
        Animator = GetComponent<Animator>()!;
        StandOnGround();
    }

    protected void GoTo(Vector3 place)
    {
        Array.Clear(_corners);
        var status = Application.Navigation.FindPath(Transform.Position, place, 0, _corners, out _count);
        // The walk heads for corner 1 first, so a path of fewer than two corners counts as
        // finished at once.
        _next = 1;
        if (status == NavPathStatus.Invalid)
            _count = 0;
    }

    protected void Stop() => _count = 0;

    /// <summary>Moves along the path.</summary>
    protected void Follow(float speed)
    {
        var way = (_corners[_next] - Transform.Position) with { Y = 0 };
        var step = speed * Application.Clock.Delta;
        // A corner within one step's length counts as reached without moving there. This also
        // keeps a zero vector away from Step, where normalizing it would give NaN.
        if (way.Length() <= step)
            _next++;
        else
            Step(way, step);
    }

    /// <summary>Takes one step in a direction, unless it would leave the mesh.</summary>
    protected void Step(Vector3 direction, float length)
    {
        var to = Transform.Position + Vector3.Normalize(direction) * length;
        if (Application.Navigation.Raycast(Transform.Position, to, 0, out _))
            return;
        Transform.Position = to;
        Transform.Rotation = Rotations.TurnTowards(Transform.Rotation, Rotations.Look(direction with { Y = 0 }), TurnSpeed * Application.Clock.Delta);
        StandOnGround();
    }

    protected void Show(string state)
    {
        // Callers may ask in every frame; a fade begins only when the state changes.
        if (_state == state)
            return;
        _state = state;
        Animator.CrossFade(state, 0.15f);
    }

    private void StandOnGround()
    {
        // The ray runs from height 200 down to -300. Without a hit the height stays as it was.
        var above = new Ray(Transform.Position with { Y = 200 }, -Vector3.UnitY);
        if (Application.Physics.Raycast(above, 500, Layers.MaskOf("Collision"), out var hit))
            Transform.Position = hit.Point;
    }
}
