using System.Numerics;

namespace Hearth;

/// <summary>Draws a ribbon through points in world space.</summary>
public sealed class LineRenderer : Renderer
{
    private Vector3[] _points = [];

    [Stored] public float StartWidth { get; set; } = 0.1f;

    [Stored] public float EndWidth { get; set; } = 0.1f;

    [Stored] public Color StartColor { get; set; } = Color.White;

    [Stored] public Color EndColor { get; set; } = Color.White;

    /// <summary>The ribbon's points, in world space.</summary>
    [Stored]
    public Vector3[] Points
    {
        get => _points;
        set => _points = value;
    }

    public int PointCount
    {
        get => _points.Length;
        set => Array.Resize(ref _points, Math.Clamp(value, 0, 10_000));
    }

    public override Bounds Bounds => Ribbons.Bounds(_points, Math.Max(StartWidth, EndWidth), Transform.Position);

    /// <summary>Moves a point; an index out of range changes nothing.</summary>
    public void SetPoint(int index, Vector3 worldPoint)
    {
        if (index >= 0 && index < _points.Length)
            _points[index] = worldPoint;
    }

    public Vector3 GetPoint(int index) => index >= 0 && index < _points.Length ? _points[index] : Vector3.Zero;

    internal override void AddTo(DrawList list)
    {
        if (_points.Length < 2)
            return;
        list.BeginShape();
        for (var i = 0; i < _points.Length; i++)
        {
            var part = i / (_points.Length - 1f);
            var along = _points[Math.Min(i + 1, _points.Length - 1)] - _points[Math.Max(i - 1, 0)];
            list.AddRung(_points[i], along, float.Lerp(StartWidth, EndWidth, part),
                Color.Lerp(StartColor, EndColor, part), part, first: i == 0);
        }
        list.EndShape(this);
    }
}
