using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>Draws a ribbon behind the moving object.</summary>
public sealed class TrailRenderer : Renderer, IAnimated
{
    /// <summary>Points, oldest first; the newest follows the object.</summary>
    private readonly List<Vector3> _points = [];
    private readonly List<float> _ages = [];

    /// <summary>Seconds that each point lasts.</summary>
    [Stored] public float Lifetime { get; set; } = 0.5f;

    [Stored] public float StartWidth { get; set; } = 0.3f;

    [Stored] public float EndWidth { get; set; }

    [Stored] public Color StartColor { get; set; } = Color.White;

    [Stored] public Color EndColor { get; set; } = new(1, 1, 1, 0);

    /// <summary>Distance that the object moves between two points.</summary>
    [Stored] public float PointDistance { get; set; } = 0.1f;

    /// <summary>If false, no points are added and existing ones fade.</summary>
    [Stored] public bool Emitting { get; set; } = true;

    public int PointCount => _points.Count;

    public override Bounds Bounds =>
        Ribbons.Bounds(CollectionsMarshal.AsSpan(_points), Math.Max(StartWidth, EndWidth), Transform.Position);

    /// <summary>Removes the trail at once; a new one starts at the object in the next animation step.</summary>
    public void Clear()
    {
        _points.Clear();
        _ages.Clear();
    }

    bool IAnimated.IsListed { get; set; }

    internal override void OnActivated() => Clear();

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Application.Animations.Add(this);
    }

    void IAnimated.Advance(float seconds)
    {
        if (seconds <= 0)
            return;
        Age(seconds);
        if (!Emitting)
            return;
        var place = Transform.Position;
        if (_points.Count < 2 || Vector3.Distance(_points[^2], place) >= PointDistance)
        {
            _points.Add(place);
            _ages.Add(0);
            return;
        }
        _points[^1] = place;
        _ages[^1] = 0;
    }

    internal override void AddTo(DrawList list)
    {
        if (_points.Count < 2)
            return;
        list.BeginShape();
        for (var i = 0; i < _points.Count; i++)
        {
            var age = Math.Clamp(_ages[i] / Math.Max(Lifetime, 1e-3f), 0, 1);
            var along = _points[Math.Min(i + 1, _points.Count - 1)] - _points[Math.Max(i - 1, 0)];
            list.AddRung(_points[i], along, float.Lerp(StartWidth, EndWidth, age),
                Color.Lerp(StartColor, EndColor, age), age, first: i == 0);
        }
        list.EndShape(this);
    }

    private void Age(float seconds)
    {
        var gone = 0;
        for (var i = 0; i < _ages.Count; i++)
        {
            _ages[i] += seconds;
            if (_ages[i] > Lifetime)
                gone = i + 1;
        }
        _points.RemoveRange(0, gone);
        _ages.RemoveRange(0, gone);
    }
}
