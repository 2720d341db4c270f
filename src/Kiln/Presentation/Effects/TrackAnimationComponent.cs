using System.Numerics;
using Hearth;

/// <summary>Throws its object up, pulls it ever faster into a moving target, and destroys it there.</summary>
[ScriptVisible]
public class TrackAnimationComponent : Behaviour
{
    [Stored] public Transform? TargetTran;
    [Stored] public Vector3 TargetOffset;

    /// <summary>Initial speed of the pull, in units per second.</summary>
    [Stored] public float OriginalSpeed = 10;

    /// <summary>Increase of the pull per frame.</summary>
    [Stored] public float Acceleration = 0.02f;

    /// <summary>Speed of the throw, in units per second.</summary>
    [Stored] public Vector3 OriginalOffsetSpeed = new(0, 15, 0);

    /// <summary>Seconds until the throw has faded.</summary>
    [Stored] public float OffsetSpeedDuration = 1;

    public Action? FinishCallback;

    private float _pull;
    private Vector3 _throw;
    private float _elapsed;

    protected override void OnCreated() => SceneObject.Layer = Layers.IgnoreRaycast;

    protected override void OnStart()
    {
        Transform.Forward = Vector3.UnitY;
        (_pull, _throw, _elapsed) = (OriginalSpeed, OriginalOffsetSpeed, 0);
    }

    protected override void OnUpdate()
    {
        if (!TargetTran.IsAlive())
            return;
        var seconds = Application.Clock.Delta;
        var aim = TargetTran.Position + TargetOffset;
        var place = Vectors.MoveTowards(Transform.Position + _throw * seconds, aim, _pull * seconds);
        Transform.Position = place;
        _throw = _elapsed < OffsetSpeedDuration ? Vectors.Lerp(_throw, Vector3.Zero, _elapsed / OffsetSpeedDuration) : Vector3.Zero;
        _pull += Acceleration;
        _elapsed += seconds;
        if (place == aim)
            Arrive();
    }

    private void Arrive()
    {
        Callbacks.CallOnce(ref FinishCallback);
        DestroyNow(SceneObject);
    }
}
