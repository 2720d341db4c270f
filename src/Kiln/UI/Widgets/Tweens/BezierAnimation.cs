using System.Numerics;
using Hearth;

/// <summary>Moves its object along a cubic curve; the four points may change during the movement.</summary>
[ScriptVisible]
public class BezierAnimation : Behaviour
{
    [Stored] public Vector3 ControlPosition1;
    [Stored] public Vector3 ControlPosition2;
    [Stored] public Vector3 ControlPosition3;
    [Stored] public Vector3 ControlPosition4;

    /// <summary>Called once at the end, then cleared.</summary>
    public Action? FinishCallback;

    private bool _isPlaying;
    private bool _isLocal;
    private float _time;
    private float _duration;

    public void Play(float duration, bool isLocal) => (_time, _duration, _isLocal, _isPlaying) = (0, duration, isLocal, true);

    public static Vector3 BezierCurve(Vector3 P0, Vector3 P1, Vector3 P2, Vector3 P3, float t)
    {
        var u = 1 - t;
        return u * u * u * P0 + 3 * u * u * t * P1 + 3 * u * t * t * P2 + t * t * t * P3;
    }

    /// <summary>The object stays where the last frame put it, slightly before the curve's end.</summary>
    protected override void OnUpdate()
    {
        if (!_isPlaying)
            return;
        if (_time >= _duration)
        {
            var finished = FinishCallback;
            (_isPlaying, FinishCallback) = (false, null);
            finished?.Invoke();
            return;
        }

        var place = BezierCurve(ControlPosition1, ControlPosition2, ControlPosition3, ControlPosition4, _time / _duration);
        if (_isLocal)
            Transform.LocalPosition = place;
        else
            Transform.Position = place;
        _time += Application.Clock.Delta;
    }
}
