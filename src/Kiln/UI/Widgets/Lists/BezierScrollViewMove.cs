/*
 * Moves each child of the scrolled content onto a curve given by three scene points, changing only
 * the coordinate across the scrolling direction. OnCreated settles the direction and OnStart
 * records where the content rests; from then on, each frame that finds the content elsewhere runs
 * MoveAllChild. That measures the span from start to end, turns each item's distance from the
 * start into a curve parameter, and evaluates the curve there.
 */
using System.Numerics;
using Hearth;

/// <summary>Shifts the items of a list across its scrolling direction, so that they lie on a quadratic curve.</summary>
[ScriptVisible]
public class BezierScrollViewMove : Behaviour
{
    public enum MoveDirection { Vertical, Horizontal }

    [Stored] public SceneObject? BezierStartPoint;
    [Stored] public SceneObject? BezierEndPoint;
    [Stored] public SceneObject? BezierCtrlPoint;

    private ScrollView? _scroll;
    private MoveDirection _direction;
    private float _extent;
    private Vector3 _restingPlace;

    public void Init()
    {
        _scroll = GetComponent<ScrollView>();
        _direction = _scroll is { Vertical: true } ? MoveDirection.Vertical : MoveDirection.Horizontal;
    }

    public void MoveAllChild()
    {
        _scroll = GetComponent<ScrollView>();
        if (_scroll?.Content?.Transform is not { } content)
            return;

        UpdateBezierDis();
        for (var i = 0; i < content.ChildCount; i++)
        {
            var item = content.GetChild(i);
            var point = CalculatePointPosByBeizer(CalculateProcess(item));
            item.Position = _direction == MoveDirection.Horizontal ? item.Position with { Y = point.Y } : item.Position with { X = point.X };
        }
    }

    public void UpdateBezierDis() => _extent = DistanceFromStart(BezierEndPoint?.Transform);

    /// <summary>
    /// Relies on the span that UpdateBezierDis measured last. With a span of 400, an item 100 away
    /// gives 0.25; one beyond the end gives more than 1. A span of 0 gives 0 instead of a division
    /// by zero.
    /// </summary>
    public float CalculateProcess(Transform item) => _extent > 0 ? DistanceFromStart(item) / _extent : 0;

    public Vector3 CalculatePointPosByBeizer(float t)
    {
        if (!BezierStartPoint.IsAlive() || !BezierCtrlPoint.IsAlive() || !BezierEndPoint.IsAlive())
            return Vector3.Zero;
        // For t = 0.25, start, control and end point weigh 0.5625, 0.375 and 0.0625, which add up
        // to 1.
        var u = 1 - t;
        return u * u * BezierStartPoint.Transform.Position
            + 2 * t * u * BezierCtrlPoint.Transform.Position + t * t * BezierEndPoint.Transform.Position;
    }

    protected override void OnCreated() => Init();

    protected override void OnStart() => _restingPlace = _scroll?.Content?.Transform.Position ?? default;

    protected override void OnUpdate()
    {
        if (_scroll?.Content is { } content && content.Transform.Position != _restingPlace)
            MoveAllChild();
    }

    private float DistanceFromStart(Transform? point)
    {
        if (point is null || !BezierStartPoint.IsAlive())
            return 0;
        var way = point.Position - BezierStartPoint.Transform.Position;
        // Absolute, so the end point may lie on either side of the start.
        return MathF.Abs(_direction == MoveDirection.Horizontal ? way.X : way.Y);
    }
}
